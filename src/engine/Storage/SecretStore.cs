/*
 * Keeps pairs of text in memory and encrypts them as a whole with AES-GCM at each change. Open
 * sets the folder and loads the main file with its key; if that fails, it falls back to the copy,
 * which holds its own key, and saves again. Set and Delete go through Save, so Close writes
 * nothing and only forgets.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Stores the player's account and its tokens, encrypted with a key that only the user may read. Each change is saved at once.</summary>
public static class SecretStore
{
    /// <summary>
    /// In bytes. The encrypted file is nonce, tag, then ciphertext as long as the plain text: 100
    /// bytes of JSON make a file of 128, and a copy of 160 with the key in front.
    /// </summary>
    private const int KeyLength = 32, NonceLength = 12, TagLength = 16;

    private static Dictionary<string, string> _values = [];
    private static string _folder = "";

    private static string SecretsPath => Path.Combine(_folder, "secrets.bin");
    private static string KeyPath => Path.Combine(_folder, "secrets.key");

    /// <summary>A copy of the key and the secrets, because a player who loses them loses the account.</summary>
    private static string CopyPath => Path.Combine(_folder, "secrets.copy");

    public static string Text(string key, string none = "") => _values.GetValueOrDefault(key, none);

    public static bool Has(string key) => _values.ContainsKey(key);

    public static void Set(string key, string value)
    {
        if (_values.TryGetValue(key, out var old) && old == value) return;
        _values[key] = value;
        Save();
    }

    public static void Delete(string key)
    {
        if (_values.Remove(key)) Save();
    }

    internal static void Open(string folder)
    {
        _folder = folder;
        _values = [];
        var found = File.Exists(SecretsPath);
        if (!found && !File.Exists(CopyPath)) return;
        // A missing key file throws an IOException, so it leads to the copy just as damaged
        // content does.
        if (Read(static () => Decrypt(SafeFile.Read(SecretsPath), SafeFile.Read(KeyPath))))
        {
            if (!File.Exists(CopyPath)) Save();
            return;
        }
        // Has to happen before the Save below, which writes a new file to the same path.
        if (found) Guard.Call(() => SafeFile.SetAside(SecretsPath));
        if (!Read(DecryptCopy))
        {
            Log.Error("The protected store is lost and starts empty.");
            return;
        }
        Log.Error("The protected store was lost; its last good copy takes its place.");
        Save();
    }

    internal static void Close()
    {
        _values = [];
        _folder = "";
    }

    private static bool Read(Func<Dictionary<string, string>> source)
    {
        try
        {
            _values = source();
            return true;
        }
        catch (Exception error) when (error is CryptographicException or IOException or UnauthorizedAccessException or JsonException or ArgumentException)
        {
            // The message could hold parts of what was read.
            Log.Warning($"A file of the protected store is unreadable ({error.GetType().Name}).");
            return false;
        }
    }

    private static void Save()
    {
        if (_folder.Length == 0) return;
        try
        {
            var key = Key();
            var file = Encrypt(key);
            SafeFile.Write(SecretsPath, file, ownerOnly: true);
            // Written last: if this fails, the previous copy stays whole and still opens with the
            // key inside it.
            SafeFile.Write(CopyPath, [.. key, .. file], ownerOnly: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The protected store could not be saved ({error.GetType().Name}).");
        }
    }

    private static byte[] Key()
    {
        // A failed read goes on to Save and ends it, so a key that another program holds for a
        // while isn't replaced. A key of the wrong length is.
        if (File.Exists(KeyPath) && SafeFile.Read(KeyPath) is { Length: KeyLength } known) return known;
        var key = RandomNumberGenerator.GetBytes(KeyLength);
        SafeFile.Write(KeyPath, key, ownerOnly: true);
        return key;
    }

    private static byte[] Encrypt(byte[] key)
    {
        var plain = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_values));
        var file = new byte[NonceLength + TagLength + plain.Length];
        var nonce = file.AsSpan(0, NonceLength);
        // Fills the start of the file through the span. GCM must not use a nonce twice with one
        // key, and the key stays the same between saves.
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(key, TagLength);
        aes.Encrypt(nonce, plain, file.AsSpan(NonceLength + TagLength), file.AsSpan(NonceLength, TagLength));
        return file;
    }

    private static Dictionary<string, string> DecryptCopy()
    {
        var copy = SafeFile.Read(CopyPath);
        // A copy shorter than a key throws ArgumentOutOfRangeException here, which Read catches as
        // an ArgumentException.
        return Decrypt(copy[KeyLength..], copy[..KeyLength]);
    }

    private static Dictionary<string, string> Decrypt(byte[] file, byte[] key)
    {
        // Without this the array length below could be negative, and Read doesn't catch the
        // OverflowException that follows.
        if (file.Length < NonceLength + TagLength) throw new CryptographicException("The file is too short.");
        var plain = new byte[file.Length - NonceLength - TagLength];
        using var aes = new AesGcm(key, TagLength);
        aes.Decrypt(file.AsSpan(0, NonceLength), file.AsSpan(NonceLength + TagLength), file.AsSpan(NonceLength, TagLength), plain);
        return JsonConvert.DeserializeObject<Dictionary<string, string>>(Encoding.UTF8.GetString(plain)) ?? [];
    }
}
