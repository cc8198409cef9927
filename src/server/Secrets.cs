using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace GameServer;

/// <summary>The keys of one data folder, made from random bytes when it is first used.</summary>
public sealed record Secrets(string DeviceSecret, string SignKey, string PasswordKey)
{
    private const string FileName = "server.json";

    /// <summary>Puts the server's address and the keys that the game shares with it into a local configuration.</summary>
    public string Fill(string localConfig, string address) => localConfig
        .Replace("{server}", address, StringComparison.Ordinal)
        .Replace("{deviceSecret}", DeviceSecret, StringComparison.Ordinal)
        .Replace("{signKey}", SignKey, StringComparison.Ordinal);

    /// <summary>Reads the keys of a data folder. A missing or damaged file is replaced: the game then signs in anew.</summary>
    public static Secrets Load(string dataFolder)
    {
        // The game reads them also when it uses another server and none was ever started here.
        PrivateFolder.Make(dataFolder);
        var file = Path.Combine(dataFolder, FileName);
        if (File.Exists(file))
        {
            if (Read(file) is { } known)
                return known;
            File.Move(file, file + ".bad", overwrite: true);
        }
        var made = new Secrets(RandomText(24), RandomText(15), RandomText(32));
        // Of games that start at the same time the first one decides.
        var unfinished = $"{file}.{Path.GetRandomFileName()}";
        using (var stream = new FileStream(unfinished, FileMode.Create))
        {
            stream.Write(Json.Bytes(made));
            stream.Flush(flushToDisk: true);
        }
        try
        {
            File.Move(unfinished, file);
            return made;
        }
        catch (IOException) when (File.Exists(file))
        {
            File.Delete(unfinished);
            return Load(dataFolder);
        }
    }

    /// <summary>A user's password is derived, so that every answer can carry it and no file holds it.</summary>
    internal string Password(long userId) =>
        Base64Url.EncodeToString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(PasswordKey), Encoding.UTF8.GetBytes($"user {userId}")));

    internal bool ProvesDevice(string accountId, string deviceToken) => Same(Md5($"{accountId}_{DeviceSecret}"), deviceToken);

    internal static bool Same(string secret, string offered) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(offered));

    internal static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    internal static string RandomText(int bytes) => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(bytes));

    public override string ToString() => nameof(Secrets);

    private static Secrets? Read(string file)
    {
        try
        {
            var known = Json.Read<Secrets>(File.ReadAllText(file));
            return known is { DeviceSecret.Length: > 0, SignKey.Length: > 0, PasswordKey.Length: > 0 } ? known : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
