/*
 * Runs the built program as a separate process and judges it by its exit code, its console output
 * and its log. Start gives each process a fresh home folder, so runs share data only when a test
 * passes HOME on. The search with --sync waits for the game's window and returns the number that
 * AskToClose needs. Screens are declared before the programs, so they are disposed after them.
 */
using System.Diagnostics;

namespace Noxel.Program.Tests;

public class ProgramTests
{
    /// <summary>
    /// First there is no display at all, then a screen whose Mesa driver reports only OpenGL 2.1.
    /// </summary>
    [Theory]
    [InlineData("DISPLAY", null)]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1")]
    public void A_machine_that_cant_show_the_game_gets_one_sentence(string variable, string? value)
    {
        using var screen = value == null ? null : new VirtualScreen();
        using var program = Start(screen?.Display, variable, value);
        // Reading to the end before waiting keeps the program from blocking on a full pipe.
        var said = program.StandardError.ReadToEnd().Trim();
        Assert.True(program.WaitForExit(60_000));
        Assert.Equal(1, program.ExitCode);
        Assert.Equal("The game can't open its window: it needs a screen and a graphics card with OpenGL 3.3 or newer.", said);
    }

    [Theory]
    [InlineData("--help")]
    [InlineData("--data", "/dev/null", "-h")]
    public void Help_is_shown_also_beside_other_options(params string[] arguments)
    {
        // Start isn't used here because it discards standard output, which this test has to read.
        var start = new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, .. arguments]) { RedirectStandardOutput = true };
        using var program = Process.Start(start)!;
        Assert.Contains("--data <folder>", program.StandardOutput.ReadToEnd());
        Assert.True(program.WaitForExit(60_000));
        Assert.Equal(0, program.ExitCode);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_game_opens_its_window_and_ends_with_it_or_with_its_terminal(bool terminal)
    {
        using var screen = new VirtualScreen();
        using var program = Start(screen.Display, "NOXEL", null);
        // Nobody reads the errors here, but the pipe must be emptied or the game could stall on
        // it.
        program.ErrorDataReceived += static (_, _) => { };
        program.BeginErrorReadLine();
        var window = screen.Do("search --sync --name Noxel");
        // The window can be there before the game has started, so the log is polled; it also
        // serves as the failure message.
        Assert.True(SpinWait.SpinUntil(() => Log(program).Contains("The game started"), 60_000), Log(program));
        // A closing terminal sends HUP to its programs. Both ways must end with exit code 0.
        if (terminal) Process.Start("kill", $"-HUP {program.Id}").Dispose();
        else screen.AskToClose(nint.Parse(window));
        Assert.True(program.WaitForExit(60_000));
        Assert.Equal(0, program.ExitCode);
    }

    /// <summary>Two games in one folder would each make an account, and the next start would know only one of them.</summary>
    [Fact]
    public void A_game_that_is_started_twice_runs_once_and_again_as_soon_as_it_has_ended()
    {
        using var screen = new VirtualScreen();
        using var first = Start(screen.Display, "NOXEL", null);
        var window = screen.Do("search --sync --name Noxel");
        // The same HOME means the same data folder, so this start must give up with code 3.
        using var second = Start(screen.Display, "HOME", first.StartInfo.Environment["HOME"]);
        Assert.Equal("The game is already running.", second.StandardError.ReadToEnd().Trim());
        Assert.True(second.WaitForExit(60_000));
        Assert.Equal(3, second.ExitCode);
        // Started just before the first is asked to close, so it may still meet the first one and
        // must open its window all the same.
        using var third = Start(screen.Display, "HOME", first.StartInfo.Environment["HOME"]);
        screen.AskToClose(nint.Parse(window));
        Assert.True(first.WaitForExit(60_000));
        // The first game has ended, so the window found now belongs to the third.
        screen.AskToClose(nint.Parse(screen.Do("search --sync --name Noxel")));
        Assert.True(third.WaitForExit(60_000));
        Assert.Equal(0, third.ExitCode);
    }

    /// <summary>The compiler leaves out the reference to a project that the program never uses. Then the first scene couldn't be loaded.</summary>
    [Fact]
    public void The_program_references_the_assembly_that_its_first_scene_needs() =>
        Assert.Contains(typeof(StartFilters).Assembly.GetName().Name, typeof(Program).Assembly.GetReferencedAssemblies().Select(name => name.Name));

    [Fact]
    public void A_crash_leaves_its_trace_on_the_disk()
    {
        using var screen = new VirtualScreen();
        // .NET runs the hook before Main; its thread throws three seconds later, while the game is
        // running.
        using var program = Start(screen.Display, "DOTNET_STARTUP_HOOKS", typeof(StartupHook).Assembly.Location);
        program.StandardError.ReadToEnd();
        Assert.True(program.WaitForExit(60_000));
        Assert.NotEqual(0, program.ExitCode);
        Assert.Matches(@"FATAL Crash: The game ends\r?\nSystem\.TimeoutException: .*\r?\n   at StartupHook", Log(program));
    }

    [Fact]
    public async Task A_fault_before_the_first_scene_is_told_on_the_console()
    {
        using var screen = new VirtualScreen();
        // No folder can be made below /dev/null, so the game can't create its data folder there.
        using var program = Start(screen.Display, "XDG_DATA_HOME", "/dev/null/games");
        // Reading starts before the window is closed and is awaited after the exit, so the pipe is
        // emptied all the while.
        var said = program.StandardError.ReadToEndAsync();
        screen.AskToClose(nint.Parse(screen.Do("search --sync --name Noxel")));
        Assert.True(program.WaitForExit(60_000));
        Assert.Contains("nothing will be saved", await said);
    }

    /// <summary>Reads the log while the game may still be writing to it.</summary>
    private static string Log(Process program)
    {
        // This path holds only while XDG_DATA_HOME is unset, which Start sees to. A missing file
        // gives an empty text, so callers can poll early.
        var file = Path.Combine(program.StartInfo.Environment["HOME"]!, ".local", "share", "noxel", "logs", "game.log");
        if (!File.Exists(file)) return "";
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }

    private static Process Start(string? display, string variable, string? value)
    {
        var start = new ProcessStartInfo("dotnet", typeof(Program).Assembly.Location)
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
            WorkingDirectory = Path.GetTempPath(),
        };
        start.Environment["DISPLAY"] = display;
        start.Environment.Remove("XDG_DATA_HOME");
        start.Environment["HOME"] = Directory.CreateTempSubdirectory("window-test").FullName;
        // Set last, so that a test can replace the DISPLAY, XDG_DATA_HOME or HOME chosen above.
        start.Environment[variable] = value;
        var program = Process.Start(start)!;
        // Output is thrown away to keep its pipe empty; standard error is left to the caller.
        program.OutputDataReceived += static (_, _) => { };
        program.BeginOutputReadLine();
        return program;
    }
}
