using System.Drawing;

namespace Engine;

/// <summary>Lets the player choose a control with the arrow keys and Tab, and press it with Enter or Space.</summary>
internal static class KeyNavigation
{
    public static readonly List<Selectable> Selectables = [];

    private static readonly (Key Key, int X, int Y)[] _arrows = [(Key.Left, -1, 0), (Key.Right, 1, 0), (Key.Up, 0, 1), (Key.Down, 0, -1)];

    /// <summary>True while the player uses the keys instead of the pointer. Only then is the selected control highlighted.</summary>
    public static bool InUse { get; set; }

    public static void Process()
    {
        var selected = UiInput.Selected?.Get<Selectable>();
        var tab = Keys.WentDown(Key.Tab);
        if (selected is InputField { Editing: true } field)
        {
            Guard.Call(field.ReadKeys, field);
            tab = !field.Editing && Keys.Struck(Key.Tab);
            if (!tab) return;
        }
        if (Keys.Typing) return;
        if (Keys.WentDown(Key.Enter) || Keys.WentDown(Key.Space))
        {
            var chosen = selected != null && Reachable(selected) ? selected : null;
            var main = Keys.WentDown(Key.Enter) ? Choices(null).Find(control => control.AnswersEnter) : null;
            // Enter doesn't repeat a click: after a click on the last digit of a code, it presses the button that confirms the code.
            var pressed = InUse ? chosen ?? main : main ?? chosen;
            if (pressed is { Interactable: true }) UiInput.Send<IPointerClick>(pressed.Object, handler => handler.OnPointerClick(null));
            return;
        }
        if (tab) Select(Following(selected, Keys.HeldWhileTyping(Key.LeftShift) || Keys.HeldWhileTyping(Key.RightShift) ? -1 : 1));
        foreach (var (key, x, y) in _arrows)
        {
            // A held arrow key keeps changing the value of a slider, but doesn't run on through the controls.
            if (!Keys.Struck(key) || selected != null && Reachable(selected) && selected.Step(x, y)) continue;
            if (Keys.WentDown(key)) Select(Neighbour(selected, x, y));
        }
    }

    private static void Select(Selectable? next)
    {
        if (next == null) return;
        InUse = true;
        Guard.Call(() => UiInput.Selected = next.Object, next);
        next.Object.InParents<ScrollView>()?.Reveal((RectTransform)next.Transform);
    }

    private static Selectable? Following(Selectable? from, int step)
    {
        var order = Choices(from);
        if (order.Count == 0) return null;
        var at = from == null ? -1 : order.IndexOf(from);
        return order[at < 0 ? 0 : (at + step + order.Count) % order.Count];
    }

    /// <summary>The control that an arrow key leads to, or the first one when none is selected.</summary>
    private static Selectable? Neighbour(Selectable? from, int x, int y)
    {
        var choices = Choices(from);
        if (from == null || !choices.Contains(from)) return choices.FirstOrDefault();
        var start = Area(from);
        var ahead = choices.ConvertAll(control => new Step(control, start, Area(control), x, y));
        ahead.RemoveAll(step => !step.IsAhead);
        if (ahead.Count == 0) return null;
        // Up and down lead to the next row, even if its controls are far to the side.
        if (y != 0 && ahead.MinBy(step => step.Near) is var next) ahead.RemoveAll(step => step.Near >= next.Far);
        return ahead.MinBy(step => (step.Aside, step.Near, step.OffCentre)).Control;
    }

    /// <summary>
    /// The controls on the same canvas as the selected one, or else on the frontmost canvas that has any. They are in the
    /// order of the tree.
    /// </summary>
    private static List<Selectable> Choices(Selectable? selected)
    {
        var reachable = Selectables.FindAll(control => control.Interactable && Reachable(control));
        if (reachable.Count == 0) return reachable;
        var layer = selected != null && reachable.Contains(selected)
            ? CanvasTree.LayerOf(selected.Object)
            : reachable.Select(control => CanvasTree.LayerOf(control.Object)).MaxBy(CanvasTree.Layers.IndexOf!);
        reachable.RemoveAll(control => CanvasTree.LayerOf(control.Object) != layer);
        reachable.Sort((a, b) => CanvasTree.Compare(a.Object, b.Object));
        return reachable;
    }

    /// <summary>Whether the control is visible and not covered by another canvas, such as a dialog.</summary>
    private static bool Reachable(Selectable control)
    {
        if (CanvasTree.LayerOf(control.Object) is not { } layer) return false;
        return CanvasTree.Layers.IndexOf(layer) >= CanvasTree.FrontLayer(Middle(control));
    }

    private static Vector2 Middle(Selectable control)
    {
        var middle = ((RectTransform)control.Transform).Center;
        return new Vector2(middle.X, middle.Y);
    }

    private static RectangleF Area(Selectable control) => ((RectTransform)control.Transform).Pixels;

    /// <summary>The way from one control to another, in the direction of an arrow key.</summary>
    private readonly struct Step
    {
        public Step(Selectable control, RectangleF from, RectangleF to, int x, int y)
        {
            Control = control;
            var (start, end) = x != 0 ? (Along(from, x), Along(to, x)) : (Upwards(from, y), Upwards(to, y));
            var (beside, aside) = x != 0 ? (Upwards(from, 1), Upwards(to, 1)) : (Along(from, 1), Along(to, 1));
            (Near, Far) = (end.Low - start.High, end.High - start.High);
            Aside = MathF.Max(0, MathF.Max(aside.Low - beside.High, beside.Low - aside.High));
            OffCentre = MathF.Abs(aside.Low + aside.High - beside.Low - beside.High);
            IsAhead = end.Low > (start.Low + start.High) / 2 && Near + Far > 0;
        }

        public Selectable Control { get; }
        public bool IsAhead { get; }

        /// <summary>Distance in the key's direction to the near edge of the other control.</summary>
        public float Near { get; }

        /// <summary>Distance in the key's direction to the far edge of the other control.</summary>
        public float Far { get; }

        /// <summary>How far the other control is off to the side, measured between the edges.</summary>
        public float Aside { get; }

        /// <summary>How far the middles of both controls are apart to the side, doubled.</summary>
        public float OffCentre { get; }

        private static (float Low, float High) Along(RectangleF area, int way) => way > 0 ? (area.Left, area.Right) : (-area.Right, -area.Left);

        private static (float Low, float High) Upwards(RectangleF area, int way) => way > 0 ? (area.Top, area.Bottom) : (-area.Bottom, -area.Top);
    }
}
