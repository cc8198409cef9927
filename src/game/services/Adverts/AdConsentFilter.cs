namespace Noxel.Advert;

/// <summary>The place to ask the player for his consent to adverts. The built-in adverts don't track him, so there is nothing to ask.</summary>
public sealed class AdConsentFilter : IAppFilter
{
    public void Run(AppFilterChain chain) => chain.Next();
}
