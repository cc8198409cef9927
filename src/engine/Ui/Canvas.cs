using System.Drawing;

namespace Engine;

/// <summary>
/// Draws the graphics below its object. The outermost canvas fills the window or stands in the scene; a canvas inside another
/// one can be sorted separately. While a canvas is disabled, the graphics below it are neither drawn nor clickable, but their
/// components keep running.
/// </summary>
public class Canvas : SceneComponent
{
    private const float MetresPerUnit = 0.001f;

    private CanvasMode _mode;
    private bool _overrideSorting;
    private int _sortingOrder;
    private CanvasLayer? _layer;

    public CanvasMode Mode
    {
        get => _mode;
        set
        {
            if (_mode == value) return;
            _mode = value;
            Refit();
        }
    }

    /// <summary>Sorts this canvas by its own order, also inside another one.</summary>
    public bool OverrideSorting
    {
        get => _overrideSorting;
        set
        {
            _overrideSorting = value;
            CanvasTree.Touch();
        }
    }

    /// <summary>Canvases with a higher order are in front. Counts only for outermost canvases and with <see cref="OverrideSorting"/>.</summary>
    public int SortingOrder
    {
        get => _sortingOrder;
        set
        {
            _sortingOrder = value;
            CanvasTree.Touch();
        }
    }

    public Camera? Camera { get; set; }

    /// <summary>Window pixels per unit of the canvas.</summary>
    public float ScaleFactor => Root is { _mode: not CanvasMode.World } root && root.Object.Get<CanvasScaler>() is { } scaler ? scaler.Factor : 1;

    /// <summary>The drawable area of the window.</summary>
    public RectangleF PixelRect => new(0, 0, Display.Width, Display.Height);

    public Canvas Root
    {
        get
        {
            var root = this;
            for (var at = Transform.Parent; at is not null; at = at.Parent)
            {
                if (at is RectTransform { Canvas: { } canvas }) root = canvas;
            }
            return root;
        }
    }

    internal CanvasLayer Layer => _layer ??= new CanvasLayer(this);

    /// <summary>True for an outermost canvas that fills the window.</summary>
    internal bool Fills => _mode != CanvasMode.World && ReferenceEquals(Root, this);

    internal Vector2 RootSize => new Vector2(Display.Width, Display.Height) / ScaleFactor;

    internal float? RootScale => !ReferenceEquals(Root, this) ? null : _mode == CanvasMode.World ? MetresPerUnit : ScaleFactor;

    /// <summary>To be called when the size or scale of the canvas may have changed.</summary>
    internal void Refit()
    {
        Transform.MarkMoved();
        CanvasTree.Touch();
    }

    internal override void OnJoined()
    {
        if (Transform is not RectTransform rect) throw new InvalidOperationException($"The canvas on {Name} needs an object with a rectangle.");
        rect.Canvas = this;
        Refit();
    }

    internal override void OnGone()
    {
        ((RectTransform)Transform).Canvas = null;
        Refit();
    }

    internal override void OnRunning(bool running)
    {
        if (running) CanvasTree.Canvases.Add(this);
        else CanvasTree.Canvases.Remove(this);
        // The size of the window may have changed while the canvas was disabled.
        Refit();
    }
}
