namespace Noxel.Tutorial;

/// <summary>Where the arrow points. It stands on the other side of its target.</summary>
public enum TutorialArrowDirection
{
    N = 0,
    NE = 1,
    E = 2,
    SE = 3,
    S = 4,
    SW = 5,
    W = 6,
    NW = 7,
}

public static class TutorialArrowDirectionExtension
{
    public static TutorialArrowDirection ValueOf(string name) =>
        char.IsLetter(name, 0) ? Enum.Parse<TutorialArrowDirection>(name, ignoreCase: true) : throw new FormatException($"'{name}' is no direction");
}

/// <summary>The arrow that points at a control of the interface, and follows it.</summary>
public sealed class TutorialUIArrow : SceneComponent
{
    private const float SideOffset = 60;

    private RectTransform _target = null!;
    private Vector2 _way;

    public void AttachTo(SceneObject targetObj, TutorialArrowDirection direction)
    {
        _target = (RectTransform)targetObj.Transform;
        // The angle is 0 to the east and grows counterclockwise. The arrow's picture points to the west.
        var angle = (2 - (int)direction) * MathF.PI / 4;
        _way = new Vector2(MathF.Round(MathF.Cos(angle)), MathF.Round(MathF.Sin(angle)));
        Transform.Rotation = Angles.FromEuler(0, 0, angle * 180 / MathF.PI - 180);
        Follow();
    }

    protected override void OnUpdate() => Follow();

    private void Follow()
    {
        if (!_target.Alive) return;
        var parent = (RectTransform)Transform.Parent!;
        var center = parent.ToLocal(_target.Center);
        var size = new Vector2(_target.Rect.Width, _target.Rect.Height) / 2;
        var side = _way.X == 0 || _way.Y == 0 ? SideOffset : SideOffset / 2;
        ((RectTransform)Transform).AnchoredPosition = new Vector2(center.X, center.Y) - _way * (size + new Vector2(side));
    }
}
