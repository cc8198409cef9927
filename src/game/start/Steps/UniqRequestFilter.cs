namespace Noxel.Filter;

/// <summary>Gives each protected call an id, so that nobody can send a recorded one again.</summary>
public sealed class UniqRequestFilter : IApiRequestFilter
{
    public void Run(ApiRequest request)
    {
        if (!request.IgnoreProtection) request.AddParam("ruid", $"{Clock.Now.Timestamp()}_{Rng.Between(1, 999999)}");
    }
}
