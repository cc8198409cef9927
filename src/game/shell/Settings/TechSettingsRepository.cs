/*
 * Stores one settings model in the local preferences; GetOrCreate saves a default before the first
 * read.
 */
using DereDud.Repository;
using Noxel.Settings.Model;

namespace Noxel.Settings.Repository;

public sealed class TechSettingsRepository() : LocalPrefsSingleRepository<TechSettingsModel>("GameSettings")
{
    public TechSettingsModel GetOrCreate()
    {
        if (!Exists()) Set(new TechSettingsModel());
        return Require();
    }
}
