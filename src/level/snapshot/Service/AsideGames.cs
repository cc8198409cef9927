using System.Globalization;

namespace Noxel.Snapshot.Service;

/// <summary>Saved games that could not be used when the program started. They are kept in the player's data folder until they can be used.</summary>
public sealed class AsideGames
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AsideGames>();

    /// <summary>The file of the last game put aside, until the player has been told of it.</summary>
    private string? _news;

    private static string Folder => Path.Combine(App.DataFolder, "saved games");

    public void Add(byte[] game)
    {
        var file = Path.Combine(Folder, Clock.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture) + ".game");
        SafeFile.Write(file, game);
        _logger.Info("The saved game can't be used, and is now " + file);
        _news = file;
    }

    /// <summary>The file of the game that was put aside last; null if there is none.</summary>
    public string? Newest() => Directory.Exists(Folder) ? Directory.EnumerateFiles(Folder, "*.game").Max(StringComparer.Ordinal) : null;

    /// <summary>The file of a game that was put aside, if the player hasn't been told of it. Returns each file only once.</summary>
    public string? TakeNews()
    {
        var news = _news;
        _news = null;
        return news;
    }
}
