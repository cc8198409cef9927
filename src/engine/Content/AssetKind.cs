namespace Engine;

/// <summary>
/// A kind of asset: the endings of its files, in the order in which they are tried, and the function that reads one. It may
/// run on any thread.
/// </summary>
internal sealed record AssetKind(Type Type, string[] Endings, Func<AssetFile, object?> Read);
