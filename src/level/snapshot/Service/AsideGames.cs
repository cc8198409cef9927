using System.Globalization;

namespace Noxel.Snapshot.Service;

/// <summary>Saved games that could not be used when the game started. They lie in the player's own folder, until they can be.</summary>
public sealed class AsideGames
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AsideGames>();

    /// <summary>Its last one, of which the player has not heard yet.</summary>
    private string? _news;

    private static string Folder => Path.Combine(App.DataFolder, "saved games");

    public void Add(byte[] game)
    {
        var file = Path.Combine(Folder, Clock.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture) + ".game");
        SafeFile.Write(file, game);
        _logger.Info("The saved game can't be used, and is now " + file);
        _news = file;
    }

    /// <summary>The one that was put aside last.</summary>
    public string? Newest() => Directory.Exists(Folder) ? Directory.EnumerateFiles(Folder, "*.game").Max(StringComparer.Ordinal) : null;

    /// <summary>Answers once for each.</summary>
    public string? TakeNews()
    {
        var news = _news;
        _news = null;
        return news;
    }
}
