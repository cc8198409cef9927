using Vantor.Logger;

namespace Noxel.Filter;

/// <summary>The place to start push messages. Desktop systems have no service for them.</summary>
public sealed class FirebaseInitFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FirebaseInitFilter>();

    public void Run(AppFilterChain chain)
    {
        _logger.Debug("Push messages are not available");
        chain.Next();
    }
}
