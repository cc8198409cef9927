/*
 * Filled through chained calls and then given to OvrinClient.Configure, which builds the senders
 * and later reads project and tags for each new point.
 */
namespace Ovrin;

/// <summary>What every point carries, and where the points go.</summary>
public sealed class OvrinClientConfig
{
    private readonly OrderedDictionary<string, string> _tags = [];
    private readonly List<ISenderConfig> _senderConfigs = [];
    private bool _active = true;

    public string Project { get; private set; } = "";
    public IReadOnlyDictionary<string, string> Tags => _tags;

    public OvrinClientConfig SetActive(bool active)
    {
        _active = active;
        return this;
    }

    public OvrinClientConfig SetProject(string project)
    {
        Project = project;
        return this;
    }

    public OvrinClientConfig AddTag(string name, string value)
    {
        // The last value for a name wins. Don't use "project" as a name: OvrinClient adds that key
        // itself, and a second one throws.
        _tags[name] = value;
        return this;
    }

    public OvrinClientConfig AddSender(ISenderConfig sender)
    {
        _senderConfigs.Add(sender);
        return this;
    }

    /// <summary>
    /// Select is lazy, so senders are created while the result is enumerated, and again on each
    /// enumeration. When inactive there are none, and points go nowhere.
    /// </summary>
    public IEnumerable<IPointSender> BuildSenders() => _active ? _senderConfigs.Select(sender => sender.Build()) : [];
}
