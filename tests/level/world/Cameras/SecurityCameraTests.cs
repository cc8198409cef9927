/*
 * Checks a monitor that shows one of three cameras, and what such a camera films. The first test
 * reads the active cameras and the material of the screen as one short text after each change. The
 * second listens to Camera.BeforeDraw to learn whether a renderer that is disabled for the player
 * is enabled while the film camera draws.
 */
namespace Noxel.Tests.Level.World.Cameras;

public class SecurityCameraTests() : PlaceFixture("""
    <object name="Film1"><Transform position="0 1 -5"/><Camera target="World/SecurityCamera/txFilmHall"/><SecurityStaticCamera/></object>
    <object name="Film2"><Camera/><SecurityStaticCamera/></object>
    <object name="Film3"><Camera/><SecurityStaticCamera/></object>
    <object name="pfScreen" model="World/Vase/mdVase#Vase"><Transform position="0 1.5 3"/>
      <SecurityCameraScreenModel SecurityCameras="Film1 Film2 Film3">
        <SecurityCameraMaterials><item value="World/Materials/monitor"/><item value="World/Materials/wax"/><item value="World/Materials/bone"/></SecurityCameraMaterials>
      </SecurityCameraScreenModel>
      <SoundSource/>
    </object>
    <object name="Vase" model="World/Vase/mdVase#Vase"><Transform position="0 1 0"/></object>
    """)
{
    protected override IDrawBackend Draw { get; } = new MorningTests.BlindBackend();

    [Fact]
    public void Only_the_camera_on_the_monitor_films_and_only_while_the_monitor_is_seen()
    {
        var screen = Thing<SecurityCameraScreenController>("pfScreen");
        var picture = screen.Object.Get<Renderer>()!;
        // One digit for each camera, 1 if its object is active, then the material on the screen.
        Assert.Equal("100 monitor", State());
        // The third toggle leads from the last camera back to the first.
        foreach (var next in new[] { "010 wax", "001 bone", "100 monitor" })
        {
            Get<SecurityCameraScreenService>().ToggleCamera(screen.Object.Name);
            Assert.Equal(next, State());
        }
        picture.Enabled = false;
        // An unseen monitor stops the filming but keeps its material, so the same camera goes on
        // afterwards.
        Assert.Equal("000 monitor", State());
        picture.Enabled = true;
        Assert.Equal("100 monitor", State());
        // Half a turn takes the screen out of the player's view, while its renderer stays enabled.
        Player.SetRotation(0, 180, 0);
        Assert.Equal("000 monitor", State());

        string State()
        {
            // A frame has to run before a change shows in the cameras.
            Frames(1);
            var films = new[] { 1, 2, 3 }.Select(number => House.GetObjectByName($"Film{number}")!.Active ? "1" : "0");
            return $"{string.Concat(films)} {picture.Material!.Name}";
        }
    }

    [Fact]
    public void A_camera_sees_what_is_hidden_from_the_player_but_not_what_he_carries()
    {
        var (camera, vase) = (House.GetObjectByName("Film1")!.Get<Camera>()!, new TestTool("vase", ToolType.HAMMER));
        var picture = House.Object.RequireChildRecursive("Vase").Get<Renderer>()!;
        picture.Enabled = false;
        Frames(5);
        var filmed = false;
        // Collects over many frames: one drawing by Film1 with the vase enabled is enough.
        // IsFilmed resets it first.
        Camera.BeforeDraw += drawn => filmed |= drawn == camera && picture.Enabled;
        Assert.True(IsFilmed());
        // The vase keeps its place in the world, so it can't be missing from the film because it
        // moved. It also stays below the tool after DROPPED, so the events decide, not the parent.
        picture.Transform.SetParent(vase.Target.Transform, true);
        Get<ToolService>().Dispatch(new ToolEvent(ToolEvent.TOOK, vase));
        Assert.False(IsFilmed());
        Get<ToolService>().Dispatch(new ToolEvent(ToolEvent.DROPPED, vase));
        Assert.True(IsFilmed());

        bool IsFilmed()
        {
            filmed = false;
            Seconds(0.5f);
            // The renderer must be disabled again after the drawing, or the player would see the
            // vase.
            Assert.False(picture.Enabled);
            return filmed;
        }
    }
}
