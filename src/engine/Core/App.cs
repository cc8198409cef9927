using System.Diagnostics;

namespace Engine;

public enum NetworkKind { None, Carrier, Local }

/// <summary>The running program and the system it runs on.</summary>
public static class App
{
    private static readonly TimeSpan QuitPatience = TimeSpan.FromSeconds(5);
    private static readonly HashSet<string> AllowedSchemes = new(StringComparer.OrdinalIgnoreCase) { "http", "https" };

    private static bool _quitting;

    public static event Action? Quitting;

    /// <summary>Where the game keeps what it writes, by default in the user's own data folder.</summary>
    public static string DataFolder { get; private set; } = "";

    // All desktop systems count as one platform for the game's data and its server.
    public static string PlatformName => "WindowsPlayer";

    public static bool InEditor => false;

    /// <summary>Opens links; replaced by tests, so that none starts a browser.</summary>
    public static Func<string, bool> LinkOpener { get; set; } = OpenInSystem;

    /// <summary>What is still to be done before the program ends. It goes on meanwhile, but no longer than <see cref="QuitPatience"/>.</summary>
    public static Func<Task>? BeforeQuit { get; set; }

    public static async void Quit()
    {
        if (_quitting) return;
        _quitting = true;
        try
        {
            if (BeforeQuit is { } last) await Task.WhenAny(last(), Task.Delay(QuitPatience));
        }
        catch (Exception error)
        {
            Log.Exception(error, nameof(BeforeQuit));
        }
        EngineHost.Current?.Quit();
    }

    /// <summary>Shows one message and one button above everything. It needs neither a scene nor anything of the game.</summary>
    public static void ShowFatal(string title, string text, string button, Action then) => FatalScreen.Show(title, text, button, then);

    /// <summary>Opens the system's browser for http, https and schemes allowed with <see cref="AllowScheme"/>; anything else is refused.</summary>
    public static bool OpenLink(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var link) && AllowedSchemes.Contains(link.Scheme))
            return LinkOpener(link.AbsoluteUri);
        Log.Warning("A link was not opened: it is none that the game may follow.");
        return false;
    }

    public static void AllowScheme(string scheme) => AllowedSchemes.Add(scheme);

    /// <summary>The server on this machine is reachable without any network.</summary>
    public static NetworkKind Reach(string serverUrl)
    {
        if (Uri.TryCreate(serverUrl, UriKind.Absolute, out var url) && url.IsLoopback) return NetworkKind.Local;
        return System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable() ? NetworkKind.Local : NetworkKind.None;
    }

    internal static void Open(HostOptions options)
    {
        DataFolder = options.DataFolder ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), options.Name);
        try
        {
            Directory.CreateDirectory(DataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The game can still open its window and tell the player, which it could not from here.
            Log.Error($"Nothing can be kept: {error.Message}");
        }
        KeyStore.Open(DataFolder);
        SecretStore.Open(DataFolder);
    }

    internal static void RaiseQuitting() => Guard.Raise(Quitting);

    internal static void Close()
    {
        KeyStore.Close();
        SecretStore.Close();
        Quitting = null;
        BeforeQuit = null;
        _quitting = false;
    }

    private static bool OpenInSystem(string url)
    {
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(url) { UseShellExecute = true });
            // On Linux a helper program looks for a browser, and fails soon where there is none.
            return !OperatingSystem.IsLinux() || browser?.WaitForExit(1000) != true || browser.ExitCode == 0;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning($"No browser opened the link: {error.Message}");
            return false;
        }
    }
}
