namespace Noxel.Settings.UI;

/// <summary>Shows what the keys do in the house.</summary>
[UIController(PANEL_NAME)]
public sealed class KeysPanel : SceneComponent
{
    public const string PANEL_NAME = "pfKeysPanel";

    /// <summary>Lines of the panel that take the names of their keys from the game, so that they can't disagree with it.</summary>
    private static readonly Dictionary<string, Key[]> _lines = new()
    {
        ["Crouch"] = [PlayerKeys.Crouch],
        ["Use"] = [PlayerKeys.Use],
        ["Lamp"] = [PlayerKeys.Lamp, PlayerKeys.LampToo],
        ["Drop"] = [PlayerKeys.Drop],
        ["Work"] = [PlayerKeys.Work],
        ["Pockets"] = PlayerKeys.Pockets,
        ["Boosts"] = [PlayerKeys.Boosts],
        ["Free"] = [PlayerKeys.FreePointer],
        ["Pause"] = [PlayerKeys.Pause],
    };

    [UICreated]
    private void Init()
    {
        foreach (var (line, keys) in _lines)
        {
            // Both keys for the lamp do the same.
            var names = string.Join(line == "Lamp" ? " / " : " ", keys.Select(PlayerKeys.NameOf));
            Object.RequireChildRecursive(line, true).RequireChildRecursive("Name", true).Get<UILabel>()!.Text = names;
        }
    }
}
