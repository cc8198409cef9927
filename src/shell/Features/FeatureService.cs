/*
 * Fetches the flags and adds them one by one to the manager that answers later checks. A repeated
 * id makes the manager throw, which ends the adding but keeps the flags added before it.
 */
namespace Noxel.Feature;

/// <summary>Loads the flags once, while the game starts.</summary>
public sealed class FeatureService : INetInitializable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FeatureService>();

    [Inject] private FeatureEndpoint _featureEndpoint = null!;
    [Inject] private FeatureManager _featureManager = null!;

    public IPromise Initialize() => _featureEndpoint.Load()
        .Then(dto => dto.FeatureFlags.ForEach(_featureManager.Add))
        .Catch(error =>
        {
            _logger.Error("Can't load or create features", error);
            // Rejects again after logging, so the caller still learns of the failure.
            return Promise.Rejected(error);
        });
}
