namespace Engine;

/// <summary>A transform with a rectangle that is laid out inside its parent's.</summary>
public class RectTransform : Transform
{
}
