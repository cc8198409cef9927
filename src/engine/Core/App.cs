using System.Diagnostics;

namespace Engine;

public enum NetworkKind { None, Carrier, Local }

/// <summary>The running program and the system it runs on.</summary>
public static class App
{
    private static readonly TimeSpan _quitPatience = TimeSpan.FromSeconds(5);
    private static readonly HashSet<string> _allowedSchemes = new(StringComparer.OrdinalIgnoreCase) { "http", "https" };

    private static bool _quitting;

    public static event Action? Quitting;

    /// <summary>The folder for everything the game saves, by default inside the user's own data folder.</summary>
    public static string DataFolder { get; private set; } = "";

    // All desktop systems count as one platform for the game's data and its server.
    public static string PlatformName => "WindowsPlayer";

    public static bool InEditor => false;

    /// <summary>Opens links. Tests replace it, so that they never start a browser.</summary>
    public static Func<string, bool> LinkOpener { get; set; } = OpenInSystem;

    /// <summary>
    /// Work to finish before the program ends, such as saving the game. The program keeps running meanwhile, but at most for
    /// <see cref="_quitPatience"/>.
    /// </summary>
    public static Func<Task>? BeforeQuit { get; set; }

    public static async void Quit()
    {
        if (_quitting) return;
        _quitting = true;
        try
        {
            if (BeforeQuit is { } last) await Task.WhenAny(last(), Task.Delay(_quitPatience));
        }
        catch (Exception error)
        {
            Log.Exception(error, nameof(BeforeQuit));
        }
        EngineHost.Current?.Quit();
    }

    /// <summary>Shows one message and one button above everything else. Works without a scene and without the game's own interface.</summary>
    public static void ShowFatal(string title, string text, string button, Action then) => FatalScreen.Show(title, text, button, then);

    /// <summary>Opens the system's browser for http, https and schemes allowed with <see cref="AllowScheme"/>; anything else is refused.</summary>
    public static bool OpenLink(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var link) && _allowedSchemes.Contains(link.Scheme))
            return LinkOpener(link.AbsoluteUri);
        Log.Warning("A link was not opened: its scheme is not allowed.");
        return false;
    }

    public static void AllowScheme(string scheme) => _allowedSchemes.Add(scheme);

    /// <summary>A server on this machine can be reached without any network.</summary>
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
            // Don't give up here: the game can still open its window and tell the player there.
            Log.Error($"The data folder can't be made, so nothing will be saved: {error.Message}");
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
            // On Linux a helper program starts the browser. If there is none, the helper soon ends with an error.
            return !OperatingSystem.IsLinux() || browser?.WaitForExit(1000) != true || browser.ExitCode == 0;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning($"No browser opened the link: {error.Message}");
            return false;
        }
    }
}
