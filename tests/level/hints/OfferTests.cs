namespace Noxel.Tests.Level.Hints;

public sealed class OfferTests : QuietNightFixture
{
    [Fact]
    public void Whoever_is_refused_at_the_front_door_is_told_once_how_to_ask()
    {
        Refuse("pfMirror");
        Assert.False(IsOffered);
        Refuse("pfExitChain");
        Assert.True(IsOffered);
        Run.WaitFor(() => !IsOffered);
        Refuse("pfExitPadlock");
        Assert.False(IsOffered);
    }

    private static bool IsOffered => Scenes.FindFirst<SuggestNotificationPanel>() != null;

    private void Refuse(string thing)
    {
        Actor.LookAt(House.GetObjectByName(thing)!);
        Actor.Strike(Key.E);
        Run.Frames(60);
    }
}
