using DereDud.Repository;

namespace Noxel.RateApp;

public sealed class RateAppInfoRepository() : LocalPrefsSingleRepository<RateAppInfo>("rate");
