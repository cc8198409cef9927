namespace Noxel.Core.UI.View;

/// <summary>A part of a screen that can come and go.</summary>
public interface IUIView
{
    void Activate();

    void Deactivate();
}
