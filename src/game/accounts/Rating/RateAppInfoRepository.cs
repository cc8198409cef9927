/*
 * Stores a single RateAppInfo in the local preferences under "rate"; RateAppService starts with a
 * new one when Get returns null.
 */
namespace Noxel.RateApp;

public sealed class RateAppInfoRepository() : DereDud.Repository.LocalPrefsSingleRepository<RateAppInfo>("rate");
