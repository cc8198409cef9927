namespace ZelkCommons.Resources.Pack;

/// <summary>Assets that ship with the program: always there, never unloaded.</summary>
public abstract class PackagedPack : ResourcePack
{
    protected const string EMBEDED_RESOURCE_PATH = "Embeded/";

    public override bool IsPackLoaded() => true;

    public override IPromise LoadPack() => Promise.Resolved();

    public override void UnloadPack()
    {
    }

    public override List<string> GetAllAssetNames() => [];

    public override long GetPackSize() => -1;
}
