namespace ZelkCommons.Resources.ResourcePacks;

/// <summary>Decides when packs are loaded and unloaded, and counts the references to them.</summary>
public interface IResourcePackService
{
    /// <summary>Takes a reference, also when loading fails.</summary>
    IPromise<ResourcePack> Load(ResourcePack pack);

    /// <summary>Unloads the pack at once, even while it is in use.</summary>
    void Unload(ResourcePack pack);

    /// <summary>Gives a reference back. The pack may then be unloaded.</summary>
    void TryUnload(ResourcePack pack);

    /// <summary>A soft cleaning unloads only as much as is needed, a hard one all that the policy allows.</summary>
    void Clean(bool soft);
}
