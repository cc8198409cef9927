/*
 * Names the events that ScreenManager dispatches around loading and leaving a screen.
 */
namespace ZelkUI.Screens.Event;

public sealed class ScreenEvent(string name) : GameEvent(name)
{
    public const string LOADED = "screenLoaded";
    public const string BEFORE_DESTROY = "screenBeforeDestroy";
    public const string DESTROYED = "screenDestroyed";
}
