namespace Engine;

/// <summary>Finds the graphics under a point, keeps the selected object, and sends events to components.</summary>
public static class UiInput
{
    private static SceneObject? _selected;

    /// <summary>The object that keys act on.</summary>
    public static SceneObject? Selected
    {
        get => _selected.OrNull();
        set
        {
            if (ReferenceEquals(_selected, value)) return;
            var before = _selected;
            _selected = value;
            before.OrNull()?.Get<Selectable>()?.ChangeSelected(false);
            value?.Get<Selectable>()?.ChangeSelected(true);
        }
    }

    /// <summary>True while the player uses the keys instead of the pointer. Only then should the selected control be highlighted.</summary>
    public static bool KeysInUse => KeyNavigation.InUse;

    /// <summary>Pixels that the pressed pointer moves before a drag begins.</summary>
    public static int DragThreshold { get; set; } = 10;

    /// <summary>The graphics under a window pixel, front first. A captured pointer is never over the interface.</summary>
    public static List<UiHit> HitsAt(Vector2 point)
    {
        var hits = new List<UiHit>();
        HitsAt(point, hits);
        return hits;
    }

    /// <summary>Fills the list with the graphics under a window pixel, front first. Use the same list again, so that nothing is allocated.</summary>
    public static void HitsAt(Vector2 point, List<UiHit> hits)
    {
        hits.Clear();
        if (!Pointer.Captured) CanvasTree.Hit(point, hits);
    }

    /// <summary>
    /// Whether a click on the middle of this object would reach it. This also works while the pointer is captured, because
    /// keys can press the object even then.
    /// </summary>
    public static bool InFront(SceneObject o)
    {
        var middle = ((RectTransform)o.Transform).Center;
        var hits = new List<UiHit>();
        CanvasTree.Hit(new Vector2(middle.X, middle.Y), hits);
        return hits.Count > 0 && HandlerOf<IPointerClick>(hits[0].Object) == o;
    }

    /// <summary>Calls the components of one object that handle the event. Returns false if there are none.</summary>
    public static bool Send<T>(SceneObject? to, Action<T> call) where T : class
    {
        if (to == null || !to.ActiveInScene) return false;
        var sent = false;
        // By index, because a handler may change the object's components.
        for (var i = 0; i < to.Components.Count; i++)
        {
            if (to.Components[i] is not T handler || !to.Components[i].Running) continue;
            sent = true;
            Guard.Call(() => call(handler), handler);
        }
        return sent;
    }

    /// <summary>The nearest object, from the given one upwards, that handles an event.</summary>
    public static SceneObject? HandlerOf<T>(SceneObject? from) where T : class
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is T && component.Running) return at;
            }
        }
        return null;
    }

    /// <summary>
    /// The window pixel of a place in the scene. Without a camera, the place must be on a screen canvas, which is measured in
    /// pixels already.
    /// </summary>
    public static Vector2 ToScreen(Camera? camera, Vector3 world)
    {
        var at = camera == null ? world : camera.ToScreen(world);
        return new Vector2(at.X, at.Y);
    }

    internal static void Reset()
    {
        _selected = null;
        DragThreshold = 10;
    }
}
