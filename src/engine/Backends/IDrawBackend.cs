/*
 * Hands a FrameView to whichever implementation draws it.
 */
namespace Engine;

public interface IDrawBackend
{
    void Draw(FrameView view);
}
