using System.Buffers.Text;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace GameServer;

/// <summary>The keys of one data folder, made from random bytes when it is first used.</summary>
public sealed record Secrets(string DeviceSecret, string SignKey, string PasswordKey)
{
    private const string FileName = "server.json";

    private static readonly TimeSpan _longestWait = TimeSpan.FromSeconds(5);

    /// <summary>Puts the server's address and the keys that the game shares with it into a local configuration.</summary>
    public string Fill(string localConfig, string address) => localConfig
        .Replace("{server}", address, StringComparison.Ordinal)
        .Replace("{deviceSecret}", DeviceSecret, StringComparison.Ordinal)
        .Replace("{signKey}", SignKey, StringComparison.Ordinal);

    /// <summary>Reads the keys of a data folder. A missing or damaged file is replaced: the game then signs in anew.</summary>
    public static Secrets Load(string dataFolder)
    {
        // When the game plays on another server, no server may ever have made this folder.
        PrivateFolder.Make(dataFolder);
        // The file stays locked: when several games start together, the first makes the keys and the others read them.
        using var file = Hold(Path.Combine(dataFolder, FileName));
        var text = new StreamReader(file).ReadToEnd();
        if (Read(text) is { } known)
            return known;
        if (text.Length > 0)
            File.WriteAllText(file.Name + ".bad", text);
        var made = new Secrets(RandomText(24), RandomText(15), RandomText(32));
        file.SetLength(0);
        file.Write(Json.Bytes(made));
        file.Flush(flushToDisk: true);
        return made;
    }

    /// <summary>A user's password is calculated from the server's key, so no file has to hold it.</summary>
    internal string Password(long userId) => Seal($"user {userId}");

    /// <summary>A signature of the text that only this server can make.</summary>
    internal string Seal(string text) =>
        Base64Url.EncodeToString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(PasswordKey), Encoding.UTF8.GetBytes(text)));

    internal bool ProvesDevice(string accountId, string deviceToken) => Same(Md5($"{accountId}_{DeviceSecret}"), deviceToken);

    internal static bool Same(string secret, string offered) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(offered));

    internal static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    internal static string RandomText(int bytes) => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(bytes));

    /// <summary>Without this a record prints its values, and a log might show the keys.</summary>
    public override string ToString() => nameof(Secrets);

    private static FileStream Hold(string file)
    {
        var patience = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                return PrivateFolder.OpenFile(file, FileShare.None);
            }
            catch (IOException) when (patience.Elapsed < _longestWait)
            {
                Thread.Sleep(10);
            }
        }
    }

    private static Secrets? Read(string text)
    {
        try
        {
            var known = Json.Read<Secrets>(text);
            return known is { DeviceSecret.Length: > 0, SignKey.Length: > 0, PasswordKey.Length: > 0 } ? known : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
