/*
 * Stores the settings under one key and creates them on first use, so callers need no null check.
 */
namespace Noxel.Settings.Repository;

public sealed class TechSettingsRepository() : DereDud.Repository.LocalPrefsSingleRepository<TechSettingsModel>("GameSettings")
{
    public TechSettingsModel GetOrCreate()
    {
        if (!Exists()) Set(new TechSettingsModel());
        return Require();
    }
}
