/*
 * Lets the player try locked things and checks when the panel that explains hints appears. Refuse
 * makes one attempt, and IsOffered looks for the panel.
 */
namespace Noxel.Tests.Level.Hints;

public sealed class OfferTests : QuietNightFixture
{
    [Fact]
    public void A_player_whom_the_front_door_refuses_is_told_once_how_to_ask_for_hints()
    {
        Refuse("pfMirror");
        Assert.False(IsOffered);
        Refuse("pfExitChain");
        Assert.True(IsOffered);
        // The first offer has to vanish, or the last check would still find its panel.
        Run.WaitFor(() => !IsOffered);
        Refuse("pfExitPadlock");
        Assert.False(IsOffered);
    }

    [Fact]
    public void Elsewhere_the_player_is_told_when_a_second_lock_refuses_him()
    {
        Refuse("pfFuseBox");
        Assert.False(IsOffered);
        // The second refusal comes from another thing, so refusals add up across things.
        Refuse("pfPumpDevice");
        Assert.True(IsOffered);
    }

    [Fact]
    public void A_player_who_carries_what_fits_is_told_instead_what_is_still_in_the_way()
    {
        var said = "";
        Get<AnswerService>().AddListener<AnswerEvent>(AnswerEvent.SAID, evt => said = evt.Text);
        var chain = House.GetObjectByName("pfExitChain")!.Get<IToolUsable>()!;
        // This tool fits the chain, but the player then tries the door with it.
        Get<ToolService>().Take(House.GetControllers<DefaultToolObjectController>().First(chain.CanUseTool));
        Refuse("pfEscapeDoor");
        Assert.False(IsOffered);
        Assert.EndsWith("padlock, chain, nailed board.", said);
    }

    private static bool IsOffered => Scenes.FindFirst<SuggestNotificationPanel>() != null;

    private void Refuse(string thing)
    {
        Actor.LookAt(House.GetObjectByName(thing)!);
        Actor.Strike(Key.E);
        // The panel needs time to appear, and a check for its absence means nothing before that.
        Run.Frames(60);
    }
}
