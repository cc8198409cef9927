/*
 * Checks who gets the console window and how it shares input with the game. One test runs commands
 * as an ordinary player, for whom the window doesn't exist and the commands are refused. The other
 * plays a night as admin and follows one long path: open the console, type, complete and recall
 * lines, close it and play on. Its steps depend on each other, because the input text, the history
 * and the player's position carry over.
 */
namespace Noxel.Tests.Game.Console;

public sealed class ConsoleWindowTests
{
    /// <summary>
    /// Looked up at each use; null as long as the scene has no console window.
    /// </summary>
    private static ConsoleWindow? Console => Scenes.FindFirst<ConsoleWindow>();
    /// <summary>
    /// The rows are reversed so that the oldest line comes first, as the expected texts are
    /// written.
    /// </summary>
    private static string Text => string.Join('\n', Console!.Rows.Object.AllInChildren<TextGraphic>().Select(row => row.Text).Reverse()).Trim();

    [Fact]
    public void Players_without_permission_have_no_console_and_no_commands()
    {
        using var run = new GameRun();
        run.WaitForMenu();
        Assert.Null(Console);

        var (plays, money) = (Get<TechSettingsService>().CurrentTechSettings.PlayCount, Get<MoneyService>().Money);
        // There is no window to type into, so the lines go straight to the command table, which
        // must refuse them as well.
        ConsoleHelp.Commands.Run("incPlayCount 3");
        ConsoleHelp.Commands.Run("gauth");
        ConsoleHelp.Commands.Run("buttons 500 " + Get<SelfInfo>().User!.Id);
        // Splitting at the message gives one piece more than there are messages, so three refusals
        // make four pieces.
        Assert.True(run.Until(() => run.Log.Split("You may not use this command").Length - 1 == 3));
        Assert.Equal(plays, Get<TechSettingsService>().CurrentTechSettings.PlayCount);
        // Fetches the data again before comparing, since a change made on the server would not
        // show in the local sum yet.
        Get<SelfInfoService>().Update();
        run.Frames(20);
        Assert.Equal(money, Get<MoneyService>().Money);
    }

    [Fact]
    public void The_open_console_takes_keyboard_and_pointer_from_the_game_and_gives_them_back()
    {
        using var run = new GameRun(options => options with { Admin = true });
        var hands = new HousePlayer(run);
        hands.BeginNight(LevelDifficulty.PRACTICE);
        run.Frames(5);
        var player = Get<PlayerService>().Player!;
        // Kept to compare twice: equal while the console is open, different once it is closed.
        var (place, turn) = (player.Transform.Position, player.Transform.Rotation);
        Assert.True(Pointer.Captured);

        // Typing and clicking in the console doesn't move the player, and the pointer is free.
        hands.Strike(Key.F1);
        Assert.True(Console!.Opened);
        Assert.False(Pointer.Captured);
        // The held key would walk and the drag below would turn the view if the game still heard
        // them. The typed letter is sent separately and must land in the input line.
        run.Hands.Press(Key.W);
        run.Hands.Type("w");
        run.Frames(20);
        run.Hands.Release(Key.W);
        run.Hands.MoveTo(new(300, 60));
        run.Hands.Press(Key.MouseLeft);
        run.Frames(2);
        run.Hands.MoveTo(new(600, 90));
        run.Frames(2);
        run.Hands.Release(Key.MouseLeft);
        run.Frames(2);
        Assert.Equal((place, turn), (player.Transform.Position, player.Transform.Rotation));

        // Tab completes the only command that begins with "w"; Up brings back an earlier line.
        Assert.Equal("w", Console.Input.Text);
        hands.Strike(Key.Tab);
        Assert.Equal("weapon ", Console.Input.Text);
        // Tab added a space after the command. Removing it and adding "s" makes a word that no
        // command has, which also leaves a wrong line in the history.
        hands.Strike(Key.Backspace);
        run.Hands.Type("s");
        hands.Strike(Key.Enter);
        Assert.Equal("› weapons\nThere is no command 'weapons'. Did you mean weapon?", Text);
        // Both "mstart" and "mstop" fit, so the first Tab offers one and the second moves on to
        // the other.
        run.Hands.Type("mst");
        hands.Strike(Key.Tab);
        hands.Strike(Key.Tab);
        Assert.Equal("mstop", Console.Input.Text);
        hands.Strike(Key.Up);
        Assert.Equal("weapons", Console.Input.Text);
        // Down returns from the history to the line not yet sent, "mstop", and Enter then runs it.
        hands.Strike(Key.Down);
        hands.Strike(Key.Enter);
        Assert.False(Get<NoxelWorld>().Monster.Object.Active);
        Assert.EndsWith("› mstop", Text);

        // The first Escape closes only the console, the next one pauses the game.
        hands.Strike(Key.Escape);
        Assert.False(Console.Opened);
        Assert.True(Pointer.Captured);
        Assert.False(Get<DialogManager>().HasAnyDialog());
        // The same key and a look now move and turn the player, which shows that the stillness
        // before came from the open console.
        run.Hands.Press(Key.W);
        run.Frames(20);
        run.Hands.Release(Key.W);
        Assert.NotEqual(place, player.Transform.Position);
        run.Hands.Look(new(100, 0));
        run.Frames(2);
        Assert.NotEqual(turn, player.Transform.Rotation);
        hands.Strike(Key.Escape);
        Assert.True(Get<DialogManager>().HasDialog<PlayerSettingsGameDialog>());
    }

    private static T Get<T>() => AppContext.Resolve<T>();
}
