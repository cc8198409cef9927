/*
 * Creates a slider from a written template and checks the width of its bar.
 */
namespace Engine.Tests;

public class SliderTemplateTests : ContentFixture
{
    [Fact]
    public void A_slider_from_a_template_shows_its_value()
    {
        Write(("pfBar", """
            <object name="pfBar">
              <Rect size="100 10"/>
              <Slider max="5" value="2" bar="Fill"/>
              <object name="Fill"><Rect anchors="0 0 0 1" size="0 0"/></object>
            </object>
            """));
        var bar = Template("pfBar").Create();
        // The value 2 of 5 is 0.4 of the slider's width of 100, so the bar is 40 wide.
        Assert.Equal(40, ((RectTransform)bar.Children[0].Transform).Rect.Width, 3);
    }
}
