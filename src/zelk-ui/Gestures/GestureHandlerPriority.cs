namespace ZelkCommons.Input.Gesture.Service;

/// <summary>Lower numbers hear a gesture first; any number will do.</summary>
public static class GestureHandlerPriority
{
    public const int LOW = -100;
    public const int NORMAL = 0;
    public const int HIGH = 100;
}
