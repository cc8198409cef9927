namespace Noxel.Notification;

/// <summary>
/// A text in the one column at the top of the screen. It stands below those that were there before it and moves up when they go.
/// What one can't see, since it has faded or since a dialog lies above the house, takes no room.
/// </summary>
public sealed class TopLine : SceneComponent
{
    private const float Margin = 10;

    /// <summary>Shares of the way in a second.</summary>
    private const float Haste = 12;

    private static readonly List<TopLine> _column = [];

    private float _below;

    /// <summary>It slides in from the screen's edge by itself, and the others make room.</summary>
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
