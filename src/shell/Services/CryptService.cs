using System.Security.Cryptography;
using System.Text;

namespace Noxel.Core.Service;

/// <summary>The cipher of game data that a server sends encrypted. It hides them from a casual look and protects no secret.</summary>
public sealed class CryptService
{
    private const int KeyBytes = 16;

    public string Encrypt(string key, string plainText)
    {
        var keyBytes = KeyOf(key);
        using var aes = Aes.Create();
        aes.Key = keyBytes;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), keyBytes));
    }

    public string Decrypt(string key, string encryptedText)
    {
        var keyBytes = KeyOf(key);
        using var aes = Aes.Create();
        aes.Key = keyBytes;
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(encryptedText), keyBytes));
    }

    /// <summary>The key, cut or filled with zeros to its length. As the server's format requires, it is also the initialisation vector.</summary>
    private static byte[] KeyOf(string key)
    {
        var bytes = Encoding.UTF8.GetBytes(key);
        Array.Resize(ref bytes, KeyBytes);
        return bytes;
    }
}
