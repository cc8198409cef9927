namespace ZelkCommons.Resources.ResourcePacks;

/// <summary>Decides when packs are loaded and when they may go.</summary>
public interface IResourcePackService
{
    /// <summary>Takes a reference, also when loading fails.</summary>
    IPromise<ResourcePack> Load(ResourcePack pack);

    /// <summary>At once, whatever its references.</summary>
    void Unload(ResourcePack pack);

    /// <summary>Gives a reference back.</summary>
    void TryUnload(ResourcePack pack);

    /// <summary>Soft frees what is needed, hard all that is allowed.</summary>
    void Clean(bool soft);
}
