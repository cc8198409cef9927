namespace Engine;

/// <summary>A kind of asset: the endings of its files, in the order in which they are tried, and how one is read. Any thread may read.</summary>
internal sealed record AssetKind(Type Type, string[] Endings, Func<AssetFile, object?> Read);
