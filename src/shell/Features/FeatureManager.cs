namespace Noxel.Feature;

/// <summary>Tells which features the signed-in player may use.</summary>
public sealed class FeatureManager
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FeatureManager>();

    [Inject] private SelfInfo _selfInfo = null!;
    private readonly Dictionary<string, FeatureFlag> _flags = [];

    public void Add(FeatureFlag flag)
    {
        if (!_flags.TryAdd(flag.Id, flag)) throw new ArgumentException($"FeatureFlag with id={flag.Id} already exists");
    }

    /// <summary>Throws for a flag that the server did not send.</summary>
    public bool Check(string featureId) => _flags.TryGetValue(featureId, out var flag)
        ? flag.Enabled && IsMeantForPlayer(flag)
        : throw new ArgumentException($"FeatureFlag id={featureId} is not exists");

    /// <summary>A feature that the server says nothing of is off: the player must get on without it.</summary>
    public bool Check(GameFeature feature)
    {
        var id = feature.GetName();
        if (_flags.ContainsKey(id)) return Check(id);
        _logger.Warn($"The server has no feature flag '{id}'");
        return false;
    }

    /// <summary>Permissions that aren't names of roles are ignored.</summary>
    private bool IsMeantForPlayer(FeatureFlag flag) => flag.ForEverybody || (_selfInfo.User is { } user
        && flag.Permissions!.Exists(permission => AclRoleExtensions.ContainsName(permission) && user.Role >= AclRoleExtensions.ValueOf(permission)));
}
