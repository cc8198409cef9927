namespace Engine;

/// <summary>Tells cheaply that a sound device or server has come, gone or started again.</summary>
internal static class SoundDevices
{
    private static readonly string _runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "";
    private static readonly string[] _servers = [Path.Combine(_runtime, "pulse/native"), Path.Combine(_runtime, "pipewire-0")];

    /// <summary>A number that changes when a sound device or server does. On systems where that can't be found out it is always the same.</summary>
    public static long Mark()
    {
        if (!OperatingSystem.IsLinux()) return 0;
        var mark = new HashCode();
        foreach (var server in _servers) mark.Add(File.GetLastWriteTimeUtc(server));
        try
        {
            foreach (var device in Directory.EnumerateFiles("/dev/snd").Order(StringComparer.Ordinal)) mark.Add(device);
        }
        catch (IOException)
        {
            // There is no sound card.
        }
        return mark.ToHashCode();
    }
}
