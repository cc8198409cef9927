using System.Data.Common;
using GameServer;

namespace Noxel.Program;

/// <summary>Starts the game server beside the game, and the game as soon as the server listens.</summary>
internal sealed class ServerStart(GameOptions options) : IDisposable
{
    private const long LeastRoom = 1 << 20;

    // The server starts while the window opens and the first assets load.
    private Task<LocalGameServer?> _starting = Start(options);

    /// <summary>Called once the engine runs.</summary>
    public async void Begin()
    {
        try
        {
            var server = await _starting;
            var secrets = server?.Secrets ?? Secrets.Load(options.Server.DataFolder);
            var address = server?.Address ?? options.ServerAddress!;
            LocalConfigBootstrap.Complete = text => secrets.Fill(text, address);
            if (server?.Loss is { } loss) LostProgress.Untold = new LostProgress(loss.DamagedFile, loss.CopyMade);
            // Load the game's assembly: the scene's components are looked up by name, and only in loaded assemblies.
            _ = typeof(StartFilters).Assembly;
            Scenes.Load(GameApplication.SCENE_NAME);
        }
        catch (Exception error)
        {
            Log.Exception(error);
            App.ShowFatal("The game can't start", Explain(error), "Try again", () =>
            {
                _starting = Start(options);
                Begin();
            });
        }
    }

    /// <summary>Lets the server finish what it is doing.</summary>
    public void Dispose()
    {
        // The server may still be starting. Wait() would throw if that fails.
        Task.WaitAny(_starting);
        if (_starting.IsCompletedSuccessfully) _starting.Result?.StopAsync().GetAwaiter().GetResult();
    }

    private string Explain(Exception error)
    {
        var folder = options.Server.DataFolder;
        if (IsFull(folder)) return $"The disk is full, so nothing could be saved. Free some space on the disk that holds {folder}, then try again.";
        return error is IOException or UnauthorizedAccessException or DbException
            ? $"It can't use its own files in {folder}. {error.Message}"
            : "Its server could not start: " + error.Message;
    }

    /// <summary>An error of the database doesn't tell whether the disk is full.</summary>
    private static bool IsFull(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace < LeastRoom;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    private static Task<LocalGameServer?> Start(GameOptions options) => Task.Run(async () =>
        options.Walk || options.ServerAddress != null ? null : await LocalGameServer.StartAsync(options.Server));
}
