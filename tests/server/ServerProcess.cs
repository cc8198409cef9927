using System.Diagnostics;

namespace GameServer.Tests;

/// <summary>The server as a process of its own, for tests that kill it.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    public ServerProcess(string folder, params string[] options)
    {
        string[] arguments = [Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), "--data", folder, "--port", "0", .. options];
        _process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
    }

    /// <summary>The server's address, once it listens. Null when it was killed before.</summary>
    public async Task<string?> Address() => (await _process.StandardOutput.ReadLineAsync())?.Split(' ')[^1];

    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }
}
