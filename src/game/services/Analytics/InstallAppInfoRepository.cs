/*
 * Stores one InstallAppInfo through the local preferences base class, under "install".
 */
namespace Noxel.Stats;

public sealed class InstallAppInfoRepository() : DereDud.Repository.LocalPrefsSingleRepository<InstallAppInfo>("install");
