namespace Engine;

/// <summary>Mouse and keyboard.</summary>
public interface IInputBackend
{
    /// <summary>What has happened since the last call; called once a frame.</summary>
    InputState Read();

    /// <summary>Hides the pointer and keeps it inside the window, or gives it back.</summary>
    void Capture(bool on);
}
