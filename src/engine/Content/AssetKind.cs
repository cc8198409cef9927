namespace Engine;

/// <summary>
/// A kind of asset: the endings of its files, in the order in which they are tried, and how one is read.
/// Kinds marked so are decoded on other threads when they are asked for with <see cref="Assets.Load"/>.
/// </summary>
internal sealed record AssetKind(Type Type, string[] Endings, Func<AssetFile, object?> Read, bool OffThread = false);
