namespace Noxel.Core.UI.Dialog;

/// <summary>What can dim the screen behind a dialog.</summary>
public static class FogPrefabs
{
    public const string EMBEDED_DEFAULT_FOG = "UI/Dialog/Fog/pfDefaultDialogFog@embeded";
    public const string EMBEDED_SHADOW_FOG = "UI/Dialog/Fog/pfShadowFog@embeded";
}
