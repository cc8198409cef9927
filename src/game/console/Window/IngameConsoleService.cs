namespace Noxel.Console;

/// <summary>Puts the window of the console above all screens.</summary>
public sealed class IngameConsoleService : IConsoleService
{
    [Inject] private ResourceService _resourceService = null!;

    public void Create() => _resourceService.LoadPrefab("UI/Debug/pfConsole@embeded").Done(template => template.Create());
}
