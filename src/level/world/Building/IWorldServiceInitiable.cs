namespace Noxel.Location;

/// <summary>A service of the level that is started once the house is built. Player and monster are created later.</summary>
public interface IWorldServiceInitiable
{
    void Init();
}
