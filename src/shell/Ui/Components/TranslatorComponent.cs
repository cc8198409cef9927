namespace Noxel.Core.UI.Components;

/// <summary>Translates the text of its template once. For labels that never live to see another language.</summary>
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
