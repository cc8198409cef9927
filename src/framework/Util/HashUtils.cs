using System.Security.Cryptography;
using System.Text;

namespace ZelkCommons.Util;

/// <summary>Digests as lower-case hexadecimal digits.</summary>
public static class HashUtils
{
    public static string MakeMd5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    public static string MakeFileMd5(string path)
    {
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    public static string MakeFileSha1(string path)
    {
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(SHA1.HashData(file));
    }
}
