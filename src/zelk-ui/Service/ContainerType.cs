namespace ZelkUI.Core.Model;

/// <summary>The containers of a screen that a view can be attached to.</summary>
public enum ContainerType
{
    NONE = 0,
    SAFE_AREA = 1,
    FULL_SCREEN = 2,
    ASPECT_AREA = 3,
    OVERLAY = 4,
    WORLD = 5,
}
