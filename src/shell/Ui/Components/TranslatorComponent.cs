namespace Noxel.Core.UI.Components;

/// <summary>
/// Translates the label's text once, at the start. For labels that are gone before the player can change the language. The game
/// doesn't use this class.
/// </summary>
public sealed class TranslatorComponent : SceneComponent
{
    [Inject] private L10nService _l10NService = null!;
    [InjectComponent] private UILabel _text = null!;

    protected override void OnStarted()
    {
        this.InjectAll();
        _text.StyledText = _l10NService.Message(_text.StyledText);
    }
}
