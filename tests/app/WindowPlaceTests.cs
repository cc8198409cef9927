/*
 * Checks in a real window on a virtual screen that the program keeps its window's place from one
 * run to the next, and that moving the window isn't taken for mouse movement. A test changes the
 * window from outside through _screen.Do, lets the program react with Pass, and reads Outline from
 * the screen instead of asking the program. Two runs in a row share only window.json in the
 * temporary folder, so the first Run must be disposed before the next one opens.
 */
namespace Noxel.Program.Tests;

public sealed class WindowPlaceTests : IDisposable
{
    private readonly VirtualScreen _screen = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("window-test").FullName;

    private string Memory => Path.Combine(_folder, "window.json");

    public void Dispose()
    {
        // The tests close their Run with using before this is called, so the screen outlives its
        // windows and the folder outlives the program that writes into it.
        _screen.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_window_comes_back_where_it_was()
    {
        using (new Run(this))
        {
            _screen.Do($"search --name window-test windowsize --sync 900 600 windowmove --sync 120 80");
        }
        using (var again = new Run(this)) Assert.Equal((120, 80, 900, 600), again.Outline);
    }

    [Fact]
    public void A_full_screen_comes_back_and_leads_to_the_old_place()
    {
        var kept = """{"X":120,"Y":80,"Width":900,"Height":600,"Maximised":false,"FullScreen":true}""";
        File.WriteAllText(Memory, kept);
        using (var program = new Run(this))
        {
            var screen = (0, 0, VirtualScreen.Width, VirtualScreen.Height);
            Assert.Equal(screen, program.Outline);
            Switch();
            Assert.Equal((120, 80, 900, 600), program.Outline);
            Switch();
            Assert.Equal(screen, program.Outline);

            void Switch()
            {
                _screen.Do("key alt+Return");
                program.Pass(30);
            }
        }
        // The outline of the full screen must not replace the kept one: after leaving and entering
        // again, the file still holds 900 x 600 in the very same text.
        Assert.Equal(kept, File.ReadAllText(Memory));
    }

    /// <summary>
    /// In order: a place beyond the right edge, a width larger than the screen, a size without
    /// area, and text that isn't JSON. Each has to end in a 1280 x 720 window that lies wholly on
    /// the screen, without an exception.
    /// </summary>
    [Theory]
    [InlineData("""{"X":4000,"Y":80,"Width":900,"Height":600}""")]
    [InlineData("""{"X":0,"Y":0,"Width":9000,"Height":600}""")]
    [InlineData("""{"X":0,"Y":0,"Width":-5,"Height":0}""")]
    [InlineData("nonsense")]
    public void A_place_that_no_screen_has_is_not_used(string kept)
    {
        File.WriteAllText(Memory, kept);
        using var program = new Run(this);
        var (x, y, width, height) = program.Outline;
        Assert.Equal((1280, 720), (width, height));
        Assert.True(x >= 0 && y >= 0 && x + width <= VirtualScreen.Width && y + height <= VirtualScreen.Height, $"{x} {y}");
    }

    [Fact]
    public void Moving_the_window_does_not_turn_the_player()
    {
        using var program = new Run(this);
        Pointer.Captured = true;
        program.Pass(5);
        for (var i = 0; i < 8; i++)
        {
            _screen.Do("mousemove_relative 100 0");
            // The first push may give 0, the later ones must give at least 1 pixel. This proves
            // that the mouse does arrive, so the zeros demanded below mean something.
            Assert.InRange(program.Pass(3), i == 0 ? 0 : 1, 200);
        }
        // The window moves below the pointer, and away from it.
        foreach (var change in new[] { "windowmove --sync 10 10", "windowsize --sync 700 400", "windowmove --sync 800 500", "windowmove --sync 300 200" })
        {
            _screen.Do("search --name window-test " + change);
            Assert.Equal(0, program.Pass(5));
            _screen.Do("mousemove_relative 20 0");
            Assert.InRange(program.Pass(5), 0, 40);
        }
    }

    /// <summary>The game's window with an empty scene.</summary>
    private sealed class Run : IDisposable
    {
        private readonly WindowPlaceTests _test;
        private readonly RaylibWindow _window;
        private readonly EngineHost _host;

        public Run(WindowPlaceTests test)
        {
            _test = test;
            // The window is opened before the host, and Dispose releases them in the reverse
            // order.
            _window = RaylibWindow.Open("window-test", memory: test.Memory);
            _host = new EngineHost(new HostOptions { Input = new RaylibInput(), DataFolder = test._folder, ContentFolder = test._folder });
            test._screen.Do("search --name window-test windowfocus");
            Pass(10);
        }

        public (int X, int Y, int Width, int Height) Outline
        {
            get
            {
                // The answer has lines such as X=120, which become told["X"] = 120. A line without
                // an equals sign, or with a value that isn't a whole number, throws here.
                var told = _test._screen.Do("search --name window-test getwindowgeometry --shell").Split('\n')
                    .Select(line => line.Split('=')).ToDictionary(pair => pair[0], pair => int.Parse(pair[1]));
                return (told["X"], told["Y"], told["WIDTH"], told["HEIGHT"]);
            }
        }

        /// <summary>Runs frames and returns how far the mouse has moved in them, in pixels.</summary>
        public float Pass(int frames)
        {
            var way = 0f;
            for (var i = 0; i < frames; i++)
            {
                _host.Frame();
                // Lengths are added without their direction, so a jump to the right and one back
                // to the left can't cancel out to 0.
                way += Pointer.Delta.Length();
            }
            return way;
        }

        public void Dispose()
        {
            // Gives the program frames to notice a change made just before, as in the first test,
            // where the using block ends right after the window was moved.
            Pass(10);
            _host.Dispose();
            _window.Dispose();
        }
    }
}
