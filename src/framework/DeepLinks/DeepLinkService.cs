namespace ZelkCommons.DeepLinks.Service;

/// <summary>When the system opens the game with a link, passes that link to the handlers of its scheme.</summary>
[Injectable]
public sealed class DeepLinkService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DeepLinkService>();

    private readonly Dictionary<string, List<Action<string>>> _handlers = [];

    /// <summary>The handler gets whole links. It can't be removed.</summary>
    public void AddListener(string schemeName, Action<string> handler)
    {
        _logger.Trace("add listener for: " + schemeName);
        if (!_handlers.TryGetValue(schemeName, out var handlers)) _handlers.Add(schemeName, handlers = []);
        if (handlers.Contains(handler)) _logger.Warn("Handler already registered for schemeName=" + schemeName);
        else handlers.Add(handler);
    }

    /// <summary>Called by the platform, by this name.</summary>
    public void OnKessorDeepLinkURLOpened(string? deepLinkUrl)
    {
        var end = deepLinkUrl?.IndexOf(':') ?? -1;
        var scheme = end < 0 ? "" : deepLinkUrl![..end];
        // The rest of a link may hold a sign-in's secrets.
        _logger.Trace("deeplink recieved: " + scheme);
        if (end < 0) return;
        foreach (var handler in _handlers.GetValueOrDefault(scheme, []).ToArray()) handler(deepLinkUrl!);
    }
}
