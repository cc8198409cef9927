namespace Noxel.Core.BadWord.Service;

/// <summary>What a text is checked for.</summary>
[Flags]
internal enum BadWordChecks
{
    None = 0,
    BadWords = 2,
    Domains = 4,
    Capitals = 8,
    Punctuation = 16,
}
