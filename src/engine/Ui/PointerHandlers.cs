namespace Engine;

// Components get pointer events by implementing these. An event goes to the nearest object, from the hit upwards, that handles its kind.

public interface IPointerClick
{
    /// <summary>Comes without an event from the keyboard and from code.</summary>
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
