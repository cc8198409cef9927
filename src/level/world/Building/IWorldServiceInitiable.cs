namespace Noxel.Location;

/// <summary>A service of the level that starts when the house stands. Player and monster come later.</summary>
public interface IWorldServiceInitiable
{
    void Init();
}
