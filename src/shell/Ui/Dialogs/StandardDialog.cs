namespace Noxel.Core.UI.Dialog;

/// <summary>A dialog that is closed by its own buttons.</summary>
[UIDialogFog(FogPrefabs.EMBEDED_SHADOW_FOG)]
public abstract class StandardDialog : SceneComponent
{
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;

    /// <summary>Returns before the closing animation has ended.</summary>
    protected void Hide() => _dialogManager.Require().Hide(this);
}
