namespace ZelkUI.Element.Widgets;

/// <summary>Draws nothing, but catches the pointer over its rectangle. The game doesn't use this class.</summary>
public sealed class RaycastCatcher : TextGraphic
{
    protected override void OnCreated() => TakesHits = true;
}
