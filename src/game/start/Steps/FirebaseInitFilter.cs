namespace Noxel.Filter;

/// <summary>The place to start push messages. Desktop systems have no service for them.</summary>
public sealed class FirebaseInitFilter : IAppFilter
{
    public void Run(AppFilterChain chain) => chain.Next();
}
