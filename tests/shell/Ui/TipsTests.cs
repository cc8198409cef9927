/*
 * Runs the tips panel and the translating component on real labels, advancing the game clock to
 * see when each writes its text.
 */
namespace Noxel.Tests.Shell.Ui;

public class TipsTests : UiFixture
{
    [Fact]
    public void Each_tip_is_shown_for_its_own_time()
    {
        var (panel, error) = Wait(Get<UIService>().Create<TipsPanel>(UiModel.Create<TipsPanel>()));
        Assert.Null(error);
        var label = panel!.Object.RequireChildRecursive("TipUiLabel").Get<UILabel>()!;
        var before = label.Text;
        Frames(5);
        Assert.Equal(before, label.Text);

        var tips = DescriptorRegistry.Instance.GetCollection("tips")!;
        tips.PutAll(DescriptorReader.ReadCollection("""<tips><tip id="first" duration="1"/></tips>""", typeof(TipsDescriptor)));
        Frames(2);
        Assert.Equal("#first", label.Text);
        // Blanking the label by hand shows when the panel writes again: with a duration of 1 it is
        // still blank after 0.9 seconds and refilled by 1.1.
        label.Text = "";
        Seconds(0.9f);
        Assert.Equal("", label.Text);
        Seconds(0.2f);
        Assert.Equal("#first", label.Text);
    }

    [Fact]
    public void A_fixed_text_is_translated_once()
    {
        var text = new SceneObject("text", true);
        // The key stands between other characters, which must survive the translation.
        text.Add<UILabel>().Text = "- #pnlLock_lblWaiting -";
        text.Add<TranslatorComponent>();
        Frames(2);
        Assert.Equal("- One moment… -", text.Get<UILabel>()!.Text);
    }
}
