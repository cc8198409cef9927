/*
 * Numbers the directions of gestures: swipes are signed around 0 for none, rotations are 0 or 1.
 */
namespace ZelkCommons.Input.Gesture.Model;

public enum HorizontalSwipeDirection
{
    LEFT = -1,
    NONE = 0,
    RIGHT = 1,
}

public enum VerticalSwipeDirection
{
    DOWN = -1,
    NONE = 0,
    UP = 1,
}

public enum RotateDirection
{
    CW = 0,
    CCW = 1,
}
