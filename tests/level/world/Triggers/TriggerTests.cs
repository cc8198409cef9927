/*
 * Checks areas that react when the player enters or leaves them: a dark place that switches his
 * light, and boards that may play a sound. Go sets the player down at a point and waits briefly,
 * so entering and leaving are just two calls of it.
 */
namespace Noxel.Tests.Level.World.Triggers;

public class TriggerTests() : PlaceFixture("""
    <object name="pfDark"><Transform position="-5 1 0"/><DarkPlaceModel triggeredObjectType="PLAYER"/><BoxCollider trigger="true" size="2 2 2"/></object>
    <object name="pfOldBoard"><Transform position="0 1 10"/><SoundTriggerModel probabilityPlaySound="1" soundPath="Audio/Sound/FloorCreak1"/><BoxCollider trigger="true" size="2 2 2"/></object>
    <object name="pfWhisper"><Transform position="4 1 10"/><SoundTriggerModel playOnce="true" probabilityPlaySound="1" soundPath="Audio/Sound/FloorCreak2"/><BoxCollider trigger="true" size="2 2 2"/></object>
    <object name="pfNewBoard"><Transform position="8 1 10"/><SoundTriggerModel probabilityPlaySound="1"/><BoxCollider trigger="true" size="2 2 2"/></object>
    """)
{
    [Fact]
    public void The_players_own_light_fades_in_dark_places()
    {
        List<string> heard = [];
        House.AddListener<DarkPlaceEvent>(DarkPlaceEvent.ENTERED_DARK_PLACE, evt => heard.Add(evt.Name));
        House.AddListener<DarkPlaceEvent>(DarkPlaceEvent.RELEASED_DARK_PLACE, evt => heard.Add(evt.Name));
        // The dark place is 2 metres wide around x = -5 and so ends at x = -4. Going to 0 leaves
        // it.
        Go(-5);
        Assert.False(Player.Lighting);
        Go(0);
        Assert.True(Player.Lighting);
        Assert.Equal([DarkPlaceEvent.ENTERED_DARK_PLACE, DarkPlaceEvent.RELEASED_DARK_PLACE], heard);
    }

    /// <summary>
    /// The flags are the first and the second visit. The old board sounds both times, the whisper
    /// has playOnce set, and the new board has no soundPath and stays silent despite its
    /// probability of 1.
    /// </summary>
    [Theory]
    [InlineData("pfOldBoard", true, true)]
    [InlineData("pfWhisper", true, false)]
    [InlineData("pfNewBoard", false, false)]
    public void Boards_creak_at_each_step_and_some_places_whisper_once(string name, bool first, bool again)
    {
        var place = Thing<SoundTriggerController>(name);
        // The two calls run from left to right, so the second one meets a place that has already
        // been visited.
        Assert.Equal((first, again), (Sounds(), Sounds()));

        bool Sounds()
        {
            // Stops the sound of an earlier visit, so that Playing below can only come from this
            // one. Going to the origin first takes the player out of the trigger, without which
            // there would be no new entry.
            place.Object.Get<SoundSource>()!.Halt();
            Go(0);
            Go(place.Transform.Position.X, place.Transform.Position.Z);
            return place.Object.Get<SoundSource>()!.Playing;
        }
    }

    private void Go(float x, float z = 0)
    {
        Player.SetPosition(new Position(x, 0, z));
        Seconds(0.1f);
    }
}
