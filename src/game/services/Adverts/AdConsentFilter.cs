namespace Noxel.Advert;

/// <summary>The place to ask for consent to adverts. The built-in ones track nobody and need none.</summary>
public sealed class AdConsentFilter : IAppFilter
{
    public void Run(AppFilterChain chain) => chain.Next();
}
