namespace Ovrin;

/// <summary>Sends named measurements to the metrics collectors, without waiting for an answer.</summary>
public sealed class OvrinClient
{
    private const string Prefix = "ov.";

    private List<IPointSender> _senders = [];
    private OvrinClientConfig? _config;

    /// <summary>Throws when a collector's host name can't be resolved; the client then keeps its previous configuration.</summary>
    public void Configure(OvrinClientConfig config)
    {
        List<IPointSender> senders = [.. config.BuildSenders()];
        foreach (var old in _senders) (old as IDisposable)?.Dispose();
        _senders = senders;
        _config = config;
    }

    public PointBuilder Point(string name) => new(this, Prefix + name, PrepareTags());

    public ErrorBuilder Error(string type) => new(this, Prefix + "error", PrepareTags(), type);

    public void Send(Point point)
    {
        foreach (var sender in _senders) sender.Send(point);
    }

    private OrderedDictionary<string, string> PrepareTags()
    {
        var config = _config ?? throw new InvalidOperationException("The metrics client is not configured");
        return new OrderedDictionary<string, string>(config.Tags) { { "project", config.Project } };
    }
}
