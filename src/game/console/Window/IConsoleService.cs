namespace Noxel.Console;

public interface IConsoleService
{
    /// <summary>From here on the player can open the console.</summary>
    void Create();
}
