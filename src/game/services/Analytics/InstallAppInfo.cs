namespace Noxel.Stats;

/// <summary>Whether the first start on this device has been reported.</summary>
public sealed class InstallAppInfo
{
    public bool Installed { get; set; }
}

public sealed class InstallAppInfoRepository() : DereDud.Repository.LocalPrefsSingleRepository<InstallAppInfo>("install");
