namespace ZelkUI.Element.Tab;

public enum TabSelectionState
{
    NORMAL = 0,
    HIGHLIGHTED = 1,
    PRESSED = 2,
    DISABLED = 3,
}

public static class TabSelectionStateExtensions
{
    /// <summary>The name of the parameter that shows this state in the tab's animator.</summary>
    public static string GetName(this TabSelectionState state) => Enum.GetName(state)?.UnderscoreToCamelCase()
        ?? throw new NullReferenceException($"Incorrect status type {state}");
}
