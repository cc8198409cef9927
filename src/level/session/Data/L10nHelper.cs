/*
 * Builds text keys from a fixed prefix and the name of an enum value. The names derive from code,
 * so renaming a level option or a condition type also changes its keys, and the texts must follow.
 */
namespace Noxel.Core.L10n;

/// <summary>The keys of the texts for languages, levels and options.</summary>
public static class L10nHelper
{
    public static string GetLangKey(Lang lang) => "#lblLanguage_Language_" + lang.GetName();

    public static string GetLevelTitle(LevelDifficulty difficulty) => "#game_level_title_" + difficulty.GetName();

    public static string GetLevelDescription(LevelDifficulty difficulty) => "#game_level_desc_" + difficulty.GetName();

    /// <summary>Why a level is locked.</summary>
    public static string GetLevelLockDescription(ConditionType condition) => "#game_levelDifficulty_lock_" + condition.GetId();

    /// <summary>
    /// ONE_LIFE gives "#game_option_title_oneLife". A number without a name leaves the bare prefix.
    /// </summary>
    public static string GetOptionTitle(LevelOption option) => "#game_option_title_" + option.GetName();

    public static string GetOptionDescription(LevelOption option) => "#game_option_desc_" + option.GetName();
}
