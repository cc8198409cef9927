namespace Noxel.Skin.Model;

/// <summary>The player's monster, as the server knows it.</summary>
public sealed class Monster
{
    public const string DEFAULT_MONSTER_SKIN = "defaultSkin";

    /// <summary>The id of a skin in the shop, or the default one.</summary>
    public string Skin { get; set; } = DEFAULT_MONSTER_SKIN;
}
