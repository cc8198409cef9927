namespace Noxel.Notification;

/// <summary>
/// A line of text in the column at the top of the screen. It stands below the lines that appeared before it, and moves up when they go.
/// Lines that can't be seen, because they have faded or a dialog covers the house, take no room.
/// </summary>
public sealed class TopLine : SceneComponent
{
    private const float Margin = 10;

    /// <summary>How fast a line moves to its place: each second by this many times the remaining distance.</summary>
    private const float Haste = 12;

    private static readonly List<TopLine> _column = [];

    private float _below;

    /// <summary>Whether this line slides in from the edge of the screen by itself, and the others make room for it.</summary>
    public bool Leads { get; set; }

    private RectTransform Place => (RectTransform)Transform;

    private float Bottom => Place.Pivot.Y * Place.Rect.Height - Place.AnchoredPosition.Y;

    private bool Visible => Object.Get<Fader>() is not { Opacity: <= 0 } && Object.InParents<Canvas>() is not { Enabled: false };

    protected override void OnLateUpdate()
    {
        if (!Visible)
        {
            _column.Remove(this);
            return;
        }
        var joins = !_column.Contains(this);
        if (joins) _column.Add(this);
        if (Leads) return;
        var (edge, below) = (Margin, 0f);
        foreach (var line in _column)
            if (line.Leads) edge = MathF.Max(edge, line.Bottom);
        foreach (var line in _column)
        {
            if (line == this) break;
            if (!line.Leads) below += line.Place.Rect.Height;
        }
        _below = joins ? below : _below + (below - _below) * MathF.Min(1, Clock.RealDelta * Haste);
        var height = -edge - _below;
        if (Place.AnchoredPosition.Y != height) Place.AnchoredPosition = Place.AnchoredPosition with { Y = height };
    }

    protected override void OnDisabled() => _column.Remove(this);
}
