namespace ZelkUI.Element.Widgets;

/// <summary>Draws nothing, but catches the pointer over its rectangle.</summary>
public sealed class RaycastCatcher : TextGraphic
{
    protected override void OnCreated() => TakesHits = true;
}
