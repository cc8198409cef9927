using DereDud.Repository;

namespace Noxel.Stats;

public sealed class InstallAppInfoRepository() : LocalPrefsSingleRepository<InstallAppInfo>("install");
