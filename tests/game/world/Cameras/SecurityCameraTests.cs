/*
 * Checks a monitor that shows one of three cameras at a time. The test toggles through the
 * cameras, then hides the monitor and turns the player away, and after each step compares a short
 * text that holds the active cameras and the material on the screen.
 */
using Engine;
using Noxel.Location;
using Noxel.Location.Model;

namespace Noxel.Tests.World;

/// <summary>
/// Cameras and materials belong together by position: Film1 with monitor, Film2 with wax, Film3
/// with bone.
/// </summary>
public class SecurityCameraTests() : PlaceFixture("""
    <object name="Film1"><Transform position="0 1 -5"/><Camera/><SecurityStaticCamera/></object>
    <object name="Film2"><Camera/><SecurityStaticCamera/></object>
    <object name="Film3"><Camera/><SecurityStaticCamera/></object>
    <object name="pfScreen" model="World/Vase/mdVase#Vase"><Transform position="0 1.5 3"/>
      <SecurityCameraScreenModel SecurityCameras="Film1 Film2 Film3">
        <SecurityCameraMaterials><item value="World/Materials/monitor"/><item value="World/Materials/wax"/><item value="World/Materials/bone"/></SecurityCameraMaterials>
      </SecurityCameraScreenModel>
      <SoundSource/>
    </object>
    """)
{
    [Fact]
    public void Only_the_camera_on_the_monitor_films_and_only_while_the_monitor_is_seen()
    {
        var screen = Thing<SecurityCameraScreenController>("pfScreen");
        var picture = screen.Object.Get<Renderer>()!;
        Assert.Equal("100 monitor", State());
        // The third toggle goes round from the last camera to the first.
        foreach (var next in new[] { "010 wax", "001 bone", "100 monitor" })
        {
            Get<SecurityCameraScreenService>().ToggleCamera(screen.Object.Name);
            Assert.Equal(next, State());
        }
        picture.Enabled = false;
        Assert.Equal("000 monitor", State());
        picture.Enabled = true;
        Assert.Equal("100 monitor", State());
        Player.SetRotation(0, 180, 0);
        Assert.Equal("000 monitor", State());

        string State()
        {
            // A change shows only after a frame has run. "010 wax" then means that Film2 alone is
            // active and the screen wears wax.
            Frames(1);
            var films = new[] { 1, 2, 3 }.Select(number => House.GetObjectByName($"Film{number}")!.Active ? "1" : "0");
            return $"{string.Concat(films)} {picture.Material!.Name}";
        }
    }
}
