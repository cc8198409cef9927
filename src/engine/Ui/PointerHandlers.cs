namespace Engine;

// Components get pointer events by implementing these interfaces. An event goes to the object under the pointer, or to its
// nearest parent that handles this kind of event.

public interface IPointerClick
{
    /// <summary><paramref name="e"/> is null when the keyboard or code presses the object.</summary>
    void OnPointerClick(PointerEvent? e);
}

public interface IPointerDown { void OnPointerDown(PointerEvent e); }

public interface IPointerUp { void OnPointerUp(PointerEvent e); }

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }

public interface IPointerExit { void OnPointerExit(PointerEvent e); }

public interface IInitializePotentialDrag { void OnInitializePotentialDrag(PointerEvent e); }

public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }

public interface IDrag { void OnDrag(PointerEvent e); }

public interface IEndDrag { void OnEndDrag(PointerEvent e); }

public interface IScroll { void OnScroll(PointerEvent e); }
