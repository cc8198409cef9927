/*
 * Takes a pile of 12 buttons and follows it from the event of ButtonService to the removal of the
 * pile from the house.
 */
namespace Noxel.Tests.Level.World.Buttons;

public class ButtonTests() : PlaceFixture("""
    <use template="World/Buttons/pfButtonsPile" name="pfButtons"><ButtonModel count="12"/></use>
    """)
{
    [Fact]
    public void Buttons_are_counted_once_and_their_pile_disappears()
    {
        var pile = Thing<ButtonController>("pfButtons");
        List<int> taken = [];
        Get<ButtonService>().AddListener<ButtonEvent>(ButtonEvent.BUTTON_TAKEN, evt => taken.Add(evt.CountButtons));
        pile.Interact();
        // The second call must add nothing, or the list would hold 12 twice.
        pile.Interact();
        Assert.Equal([12], taken);
        Assert.Equal(ObjectState.DONE, pile.ObjectState);
        // Without a collider the player can't select the empty pile.
        Assert.False(pile.Object.Get<Collider>()!.Enabled);
        // The pile outlives its taking by more than 6 seconds and is gone after 7.5.
        Seconds(6);
        Assert.True(pile.Alive);
        Seconds(1.5f);
        Assert.False(pile.Alive);
        Assert.Null(House.GetCachedObjectByName("pfButtons"));
    }
}
