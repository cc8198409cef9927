using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Facts about the machine that the game reports. The graphics values are filled in once the window is open.</summary>
public static class DeviceFacts
{
    private static readonly string[] _softwareCards = ["llvmpipe", "softpipe", "SWR", "Basic Render"];
    private static readonly long _lowMemoryPauseMicros = (long)TimeSpan.FromMinutes(1).TotalMicroseconds;
    private static long _lastLowMemory = -_lowMemoryPauseMicros;

    /// <summary>Raised when the machine's memory is nearly used up, at most once a minute.</summary>
    public static event Action? LowMemory;

    /// <summary>A random id, made at the first start. The device's account logs in with it, so it is stored with the secrets.</summary>
    public static string Id
    {
        get
        {
            if (!SecretStore.Has("deviceId")) SecretStore.Set("deviceId", Guid.NewGuid().ToString("N"));
            return SecretStore.Text("deviceId");
        }
    }

    public static string Model => $"{OsName} {RuntimeInformation.OSArchitecture}";
    public static string OsText => RuntimeInformation.OSDescription;
    public static string Locale => CultureInfo.CurrentCulture.Name;

    /// <summary>Two letters, such as "en".</summary>
    public static string Language => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    public static int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static int ProcessorCount => Environment.ProcessorCount;
    public static string ProcessorType => RuntimeInformation.ProcessArchitecture.ToString();
    /// <summary>Always 0, because .NET can't tell the speed of the processor.</summary>
    public static int ProcessorMhz => 0;

    public static string GraphicsName { get; internal set; } = "";

    /// <summary>True when the processor does the drawing, because there is no usable graphics card.</summary>
    public static bool SoftwareGraphics => _softwareCards.Any(GraphicsName.Contains);
    public static string GraphicsVendor { get; internal set; } = "";
    public static string GraphicsVersion { get; internal set; } = "";
    public static int GraphicsMemoryMb { get; internal set; }
    public static int ShaderLevel { get; internal set; }

    private static string OsName => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    internal static void WatchMemory()
    {
        if (LowMemory == null || Clock.Frame % 50 != 0 || Clock.RealMicros - _lastLowMemory < _lowMemoryPauseMicros) return;
        var info = GC.GetGCMemoryInfo();
        if (info.MemoryLoadBytes < info.TotalAvailableMemoryBytes * 0.9) return;
        _lastLowMemory = Clock.RealMicros;
        Guard.Raise(LowMemory);
    }

    internal static void Reset()
    {
        _lastLowMemory = -_lowMemoryPauseMicros;
        LowMemory = null;
    }
}
