/*
 * Names the events that UIService dispatches when loading starts and finishes.
 */
namespace ZelkUI.Core.Event;

public sealed class UILoadEvent(string name) : GameEvent(name)
{
    public const string LOADING_STARTED = "uiLoadStarted";
    public const string LOADING_FINISHED = "uiLoadFinished";
}
