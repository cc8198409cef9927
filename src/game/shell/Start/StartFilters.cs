using Noxel.Filter;

namespace Noxel;

/// <summary>The steps of the start, in their order.</summary>
internal static class StartFilters
{
    public static IAppFilter[] Create() =>
    [
        new IoCFilter(),
    ];
}
