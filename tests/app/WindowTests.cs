/*
 * Runs the program's window for real and checks what it draws and which input reaches the engine.
 * One Stage serves the whole class: a test sends keys, mouse moves or window commands through Do,
 * waits with Until for the engine's state to follow, and judges drawings by the colours in
 * TakePicture. The window's size, the scene and held keys outlive a test, so tests that resize the
 * window, add a lamp or hold a key undo it; others count on 1280 x 720 and fixed pixel positions.
 */
namespace Noxel.Program.Tests;

public class WindowTests(Stage stage) : IClassFixture<Stage>
{
    [Fact]
    public void The_window_shows_a_lit_room_with_the_interface_on_top()
    {
        var picture = stage.TakePicture();
        Assert.Equal((1280, 720), (picture.Width, picture.Height));
        // The lamp lights the wall on the left and does not reach the right.
        var (left, right) = (picture.Brightness(300, 500, 100, 60), picture.Brightness(1050, 500, 100, 60));
        Assert.True(left > 150 && right < 80, $"left {left:F0}, right {right:F0}");
        Assert.Equal((0, 255, 0), picture.At(100, 50));
        // The green part of the interface covers (100, 50) and has ended 60 pixels further down,
        // so a part drawn too large fails here.
        Assert.NotEqual((0, 255, 0), picture.At(100, 110));
        // Letters cover a part of their box and nothing beside it.
        Assert.InRange(picture.White(440, 300, 400, 120), 0.05, 0.5);
        Assert.Equal(0, picture.White(860, 300, 300, 120));
    }

    /// <summary>Walls repeat their pictures and the interface doesn't, so the texture changes between the two in each frame.</summary>
    [Fact]
    public void A_wall_and_the_interface_show_the_same_picture()
    {
        // With a single pixel each point of the picture has the same colour, so the place that is
        // sampled below needn't match a spot in the texture.
        var blue = new Texture(1, 1, [0, 0, 255, 255]);
        stage.Hang(blue);
        Assert.Equal((0, 0, 255), stage.TakePicture().At(50, 650));
    }

    [Fact]
    public void Keys_letters_and_the_mouse_arrive()
    {
        stage.Do($"mousemove --window {stage.Window} 400 200");
        // The command counts y from the top and Pointer.Position from the bottom: 720 - 200 = 520.
        // The distance of 2 leaves room for rounding.
        Assert.True(stage.Until(() => Vector2.Distance(Pointer.Position, new Vector2(400, 520)) < 2));
        stage.Do("mousemove_relative 0 50");
        Assert.True(stage.Until(() => Pointer.Delta.Y < 0), "Down is up");
        stage.Do("keydown w");
        Assert.True(stage.Until(() => Keys.IsDown(Key.W) && Keys.Axis("Vertical") == 1));
        stage.Do("keyup w");
        Assert.True(stage.Until(() => !Keys.IsDown(Key.W)));
        stage.Do("mousedown 1");
        Assert.True(stage.Until(() => Keys.IsDown(Key.MouseLeft)));
        stage.Do("mouseup 1");
        Assert.True(stage.Until(() => !Keys.IsDown(Key.MouseLeft)));

        // The button goes down and up again before the next frame.
        stage.Do("click 1");
        // A press that is over before the frame looks must still count: WentDown reports it
        // although IsDown is already false. The next line checks that it lasts no longer than its
        // frame.
        Assert.True(stage.Until(() => Keys.WentDown(Key.MouseLeft) && !Keys.IsDown(Key.MouseLeft)));
        Assert.True(stage.Until(() => !Keys.WentDown(Key.MouseLeft)));

        var typed = "";
        stage.Do("key --delay 50 shift+g r udiaeresis ssharp e");
        // Keys.Typed holds just the letters that are new, so the condition collects them itself
        // with each call. It ends at the "e", the last key sent; if that never comes, the message
        // shows what did arrive.
        Assert.True(stage.Until(() => (typed += Keys.Typed).EndsWith("e", StringComparison.Ordinal)), typed);
        Assert.Equal("Grüße", typed);
    }

    [Fact]
    public void Another_size_gives_another_picture()
    {
        stage.Do($"windowsize --sync {stage.Window} 1000 640");
        Assert.True(stage.Until(() => Display.Width == 1000 && Display.Height == 640));
        var picture = stage.TakePicture();
        Assert.Equal((1000, 640), (picture.Width, picture.Height));
        Assert.Equal((0, 255, 0), picture.At(100, 50));
        // The shared window has to get its old size back and the engine has to notice it, or the
        // pixel positions of the other tests would be wrong.
        stage.Do($"windowsize --sync {stage.Window} 1280 720");
        Assert.True(stage.Until(() => Display.Width == 1280 && Display.Height == 720));
    }

    /// <summary>A virtual screen has no refresh rate to wait for, so here the game has to limit its frames itself.</summary>
    [Fact]
    public void No_more_pictures_are_drawn_than_a_screen_shows() => Assert.InRange(stage.Run(2), 2, 130);

    [Fact]
    public void Alt_and_Enter_fill_the_screen_and_give_it_back()
    {
        stage.Do("keydown alt keydown Return");
        Assert.True(stage.Until(() => Display.Width == VirtualScreen.Width && Display.Height == VirtualScreen.Height));
        // Enter is held down at this moment, but as part of the shortcut it must not reach the
        // game as a key.
        Assert.False(Keys.IsDown(Key.Enter));
        stage.Do("keyup Return");
        Assert.True(stage.Until(() => !Keys.IsDown(Key.Enter)));
        // Alt is still down, so a second press of Enter alone has to switch back. Enter was
        // released before, which makes this a new press and not a held key.
        stage.Do("keydown Return");
        Assert.True(stage.Until(() => Display.Width == 1280 && Display.Height == 720));
        stage.Do("keyup Return keyup alt");
        // Waits until the engine has seen the release, or the next test could start with Alt held.
        Assert.True(stage.Until(() => !Keys.IsDown(Key.LeftAlt)));
    }

    [Fact]
    public void The_game_hears_of_a_minimised_window_and_goes_on()
    {
        var listener = new SceneObject("listener").Add<PauseListener>();
        stage.Minimise(true);
        Assert.True(stage.Until(() => listener.Paused));
        // Counts on from a frame after the pause was reported, so the frames must really run while
        // the window is minimised.
        var frame = Clock.Frame;
        Assert.True(stage.Until(() => Clock.Frame > frame + 5));
        stage.Minimise(false);
        Assert.True(stage.Until(() => !listener.Paused));
    }

    private sealed class PauseListener : SceneComponent
    {
        public bool Paused { get; private set; }

        protected override void OnAppPause(bool paused) => Paused = paused;
    }

    [Fact]
    public void Decoded_pictures_leave_the_memory_when_a_load_ends()
    {
        var file = Path.GetTempFileName();
        // Large on purpose: at four bytes a pixel, as in the blue texture above, 4200 x 4200
        // pixels take about 70 MB.
        File.WriteAllBytes(file, new Texture(4200, 4200).Png());
        var pixels = ShowPicture(file);
        // Must be asked before a frame runs: the new poster makes the camera wait until its
        // picture is loaded.
        Assert.False(Camera.Ready);
        Assert.True(stage.Until(() => Camera.Ready));
        // IsAlive turns false only when nothing holds the pixels any more and a garbage collection
        // has run since, so both must have happened by the time the camera is ready.
        Assert.False(pixels.IsAlive);
        File.Delete(file);

        // A function of its own: a variable of the test would keep the pixels in memory.
        static WeakReference ShowPicture(string file)
        {
            var poster = new SceneObject("Poster").Add<MeshRenderer>();
            (poster.Mesh, poster.Material) = (Mesh.Box(new Vector3(0, 0, -5), Vector3.One), new Material("poster") { Main = Texture.FromFile(file) });
            poster.Material.Main!.Mipmaps = false;
            return new WeakReference(poster.Material.Main.Pixels);
        }
    }

    [Fact]
    public void Things_throw_shadows_in_the_light_of_the_flashlight()
    {
        var torch = new SceneObject("Torch").Add<Light>();
        (torch.Kind, torch.Shadow, torch.Intensity) = (LightKind.Spot, true, 5);
        var board = new SceneObject("Board").Add<MeshRenderer>();
        (board.Mesh, board.Material) = (Mesh.Box(new Vector3(0, 0, 1.5f), new Vector3(0.3f)), new Material("wood"));
        // Both stand at the same point, but the board's mesh is centred 1.5 in front of it, so the
        // board hangs in the beam and not around the lamp.
        torch.Transform.Position = board.Transform.Position = new Vector3(1.5f, 0.8f, 0);
        var picture = stage.TakePicture();
        // Removed before the brightness is asserted, so that a failure here doesn't leave a second
        // lamp in the room of the other tests.
        EngineObject.DestroyNow(torch.Object);
        EngineObject.DestroyNow(board.Object);
        var (lit, dark) = (picture.Brightness(830, 510, 40, 40), picture.Brightness(945, 510, 40, 40));
        Assert.True(lit > 150 && dark < 80, $"lit {lit:F0}, dark {dark:F0}");
    }

    [Fact]
    public void Writing_on_objects_is_lit_like_them()
    {
        // One sheet hangs where the lamp lights the wall and one where it doesn't reach. The
        // limits are those of the bare wall in the first test, so an unlit white sheet fails on
        // the right.
        var (lit, dark) = (Hang(-1.33f), Hang(2.1f));
        var picture = stage.TakePicture();
        var (left, right) = (picture.Brightness(330, 510, 40, 40), picture.Brightness(1080, 510, 40, 40));
        EngineObject.DestroyNow(lit);
        EngineObject.DestroyNow(dark);
        Assert.True(left > 150 && right < 80, $"left {left:F0}, right {right:F0}");

        // A white sheet just in front of the wall.
        static SceneObject Hang(float x)
        {
            // The ui flag gives the object a RectTransform, which the cast below needs.
            var sheet = new SceneObject("Sheet", ui: true);
            sheet.Add<Canvas>().Mode = CanvasMode.World;
            sheet.Add<Image>();
            ((RectTransform)sheet.Transform).SizeDelta = new Vector2(400, 400);
            sheet.Transform.Position = new Vector3(x, 0.78f, 2.85f);
            return sheet;
        }
    }
}
