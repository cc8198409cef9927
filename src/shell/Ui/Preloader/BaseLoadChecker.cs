namespace Noxel.Core.UI.Overlay.Loaders;

/// <summary>Tells the preloader how far one part of the loading has got. It is created anew each time the preloader is shown.</summary>
public abstract class BaseLoadChecker : SceneComponent
{
    [Inject] private L10nService _l10NService = null!;

    /// <summary>The part's share in the preloader's bar. With 0 only the message is shown.</summary>
    public float Weight { get; protected init; }

    /// <summary>Shown while this part is not finished.</summary>
    public string Message => _l10NService.Message(MessageKey);

    /// <summary>From 0 to 100.</summary>
    public abstract int CurrentProgress { get; }

    protected abstract string MessageKey { get; }
}
