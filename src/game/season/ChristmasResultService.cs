/*
 * Fetches the player's result once a season is over and hands it out until it has been shown.
 * Initialize stores it, GetResult gives it to whoever opens the closing dialog, and that dialog
 * calls SendWatched. The module below registers the season's services, condition checkers, world
 * objects and menu item.
 */
namespace Noxel.Christmas;

/// <summary>Keeps the player's result in the last season until he has seen it.</summary>
public sealed class ChristmasResultService : INetInitializable
{
    [Inject] private ChristmasChallengeEndpoint _endpoint = null!;
    [Inject] private ServerTimeService _serverTimeService = null!;
    [Inject] private IoCProvider<ChristmasChallengeDescriptor> _descriptor = null!;
    private ChristmasResultDto? _result;

    public IPromise Initialize() =>
        IsChallengeFinish() ? _endpoint.GetChristmasChallengeResult().Then(result => { _result = result; }) : Promise.Resolved();

    /// <summary>
    /// A season that isn't active never counts as finished. In the very second of EndDate it is
    /// neither running nor finished.
    /// </summary>
    public bool IsChallengeFinish() => _descriptor.Require() is { Active: true } season && season.EndDate < _serverTimeService.CurrentServerTime;

    public ChristmasResultDto? GetResult() => _result;

    /// <summary>Called when the player sees his result, which is shown only once.</summary>
    public void SendWatched()
    {
        // Cleared without waiting for the server, so the result isn't shown again in this session
        // even if the request fails.
        _result = null;
        _endpoint.SendWatched();
    }
}

public sealed class ChristmasModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        // The services must be shared: the tree, the dialogs and the gift slots all rely on the
        // same loaded state and events.
        container.RegisterSingleton<ChristmasChallengeEndpoint>();
        container.RegisterSingleton<ChristmasChallengeService>();
        container.RegisterSingleton<ChristmasTreeLevelUpRepository>();
        container.RegisterSingleton<ChristmasTreeBannerRepository>();
        container.RegisterSingleton<ChristmasResultService>();
        container.RegisterChecker<ChristmasChecker>(ConditionType.CHRISTMAS_CHALLENGE);
        container.RegisterChecker<NotChristmasChecker>(ConditionType.NOT_CHRISTMAS_CHALLENGE);
        container.RegisterChecker<ChristmasChallengeNotCompletedChecker>(ConditionType.CHRISTMAS_CHALLENGE_NOT_COMPLETE);
        // The types here match the ObjectType that ChristmasTreeModel and ChristmasBallModel set
        // for themselves.
        WorldObjectControllers.Add(
            ControllerData.State<ChristmasTreeController>(WorldObjectType.CHRISTMAS_TREE),
            ControllerData.Plain<ChristmasBallToolController, ToolModel>(WorldObjectType.CHRISTMAS_BALL));
        ObjectSnapshotMapper.AddThing<ChristmasTreeController>();
        ObjectSnapshotMapper.AddTool<ChristmasBallToolController>();
        MenuItemFactory.Add<ChristmasTreeMenuItem>(MenuItemType.HANG_CHRISTMAS_BALL, PlayerKeys.Work);
    }
}
