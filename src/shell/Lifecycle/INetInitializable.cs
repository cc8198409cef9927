namespace Noxel;

/// <summary>A service that loads its state from the game server before the menu opens.</summary>
public interface INetInitializable
{
    IPromise Initialize();
}
