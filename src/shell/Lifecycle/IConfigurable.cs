namespace Noxel;

/// <summary>A service that reads the remote configuration, or wires itself up, once before the game starts.</summary>
public interface IConfigurable
{
    void Configure();
}
