/*
 * Puts the player before each remark in the house and compares what is said with the remark's
 * text. The listener from the constructor keeps the latest answer in _answer. Try clears it, turns
 * the player, presses the key and returns what arrived, so null means silence.
 */
using Noxel.Night;

namespace Noxel.Tests.Level.World.House;

/// <summary>Lets the player try to use parts of the scenery that only look usable.</summary>
public sealed class RemarksTests : QuietNightFixture
{
    private string? _answer;

    public RemarksTests() => Get<AnswerService>().AddListener<AnswerEvent>(AnswerEvent.SAID, evt => _answer = evt.Text);

    [Fact]
    public void Each_remark_is_shown_to_a_player_in_front_of_its_object()
    {
        var remarks = House.Object.AllInChildren<Remark>().ToList();
        // One floor position around the object is enough, and the search stops at the first that
        // works.
        var silent = remarks.FindAll(remark => !Reach.FloorsAround(remark.Transform.Position).Any(floor => Try(floor, remark.Transform.Position) == Line(remark)));
        // Without remarks the list of silent ones would be empty too, and the test would pass.
        Assert.NotEmpty(remarks);
        Assert.True(silent.Count == 0, string.Join(", ", silent.Select(remark => remark.Name)));
        // A line that still begins with '#' is the key itself, which means that its text is
        // missing.
        Assert.DoesNotContain(remarks, remark => Line(remark).StartsWith('#'));
    }

    [Theory]
    [InlineData("Meat", -13.2f, 0, -10.4f)]                      // across the kitchen
    [InlineData("DollsHouse", -4.4f, 3.3f, -5.5f)]               // from the bedroom, through the wall
    public void No_remark_is_shown_from_afar_or_through_a_wall(string name, float x, float y, float z) =>
        Assert.Null(Try(new Vector3(x, y, z), House.Object.AllInChildren<Remark>().Single(remark => remark.Name == name).Transform.Position));

    private static string Line(Remark remark) => Get<L10nService>().Message("#" + remark.Text);

    private string? Try(Vector3 floor, Vector3 point)
    {
        _answer = null;
        Actor.Face(floor, point);
        // If something usable is selected, the key would act on that thing. Then nothing is
        // pressed, and this position counts as silent.
        if (Get<SelectService>().Selected == null) Actor.Strike(Key.E);
        return _answer;
    }
}
