namespace ZelkUI.Screens.Ui;

/// <summary>Sorts a view among its siblings: a larger depth is further back.</summary>
public sealed class UIDepth : SceneComponent
{
    public int Depth { get; set; }
}
