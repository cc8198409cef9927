/*
 * Builds the dependency container on the chain's object, publishes it through AppContext and fills
 * it with the feature modules. After that it stores the number of this run and reports the first
 * stage that needs resolved services. Everything happens within Run, so the next filter starts
 * with a filled container.
 */
using BehaviourExtension = IoC.Extension.BehaviourExtension;

namespace Noxel.Filter;

/// <summary>Makes the container and registers every feature. The container lists services of the same type in this order.</summary>
public sealed class IoCFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<IoCFilter>();

    public void Run(AppFilterChain chain)
    {
        _logger.Debug("Start IoC initialization");
        var container = chain.Object.Add<IoCContainer>();
        BehaviourExtension.SetDependencyInjector(container, container);
        AppContext.Container = container;
        Configure(container);
        // Comes after Configure because it resolves its services through AppContext: the container
        // must be published and the modules registered by then.
        WatchdogSave();
        chain.Next();
    }

    /// <summary>
    /// Needs nothing from Run, so a caller with a container of its own can register the same
    /// modules in the same order.
    /// </summary>
    public static void Configure(IIoCContainer context)
    {
        foreach (var module in Modules()) context.RegisterModule(module);
    }

    /// <summary>Counts the runs of the game: the watchdog reports the number with each stage.</summary>
    private static void WatchdogSave()
    {
        var repository = AppContext.Resolve<MonitoringRepository>();
        // With a stored RunId of 4 this run becomes 5, and CompleteRunId is carried over
        // unchanged. Without a stored record a new one with its default values is written.
        repository.Set(repository.Get() is { } last
            ? new MonitoringInfo { RunId = last.RunId + 1, CompleteRunId = last.CompleteRunId }
            : new MonitoringInfo());
        // Follows the write above, so that the stage is reported when the repository already holds
        // the number of this run.
        AppContext.Resolve<WatchdogService>().CompleteStage(WatchdogStage.IOC_INITED);
    }

    /// <summary>
    /// Builds new module instances at each call, so two containers don't share them. A new feature
    /// must be added here to be registered, at the place its services should take in the lists.
    /// </summary>
    private static IIoCModule[] Modules() =>
    [
        new DereDudModule(),
        new FirebaseModule(),
        new ZelkCommonsModule(),
        new AudioModule(),
        new UIModule(),
        new CoreModule(),
        new LocationModule(),
        new SpawnModule(),
        new QuestModule(),
        new DescriptorModule(),
        new SensorModule(),
        new SettingsModule(),
        new ConsoleModule(),
        new ApiModule(),
        new AccountModule(),
        new InAppWebBrowserModule(),
        new AuthModule(),
        new UserModule(),
        new PurchaseModule(),
        new VipModule(),
        new AdModule(),
        new PirrowModule(),
        new TutorialModule(),
        new ConditionModule(),
        new RateAppModule(),
        new RatingModule(),
        new SessionModule(),
        new EndsModule(),
        new SessionInventoryModule(),
        new CutsceneModule(),
        new MonitoringModule(),
        new BadWordFilterModule(),
        new NavigationModule(),
        new AdviceModule(),
        new MoneyModule(),
        new ShopModule(),
        new InventoryModule(),
        new ServerTimeModule(),
        new LootModule(),
        new ChristmasModule(),
        new AwardModule(),
        new DailyGiftModule(),
        new CompletedLevelModule(),
        new RoomModule(),
        new SpawnScenarioModule(),
        new SkinModule(),
        new BoostModule(),
        new SnapshotModule(),
        new FeatureModule(),
        new AdTrackingModule(),
        new SuggestModule(),
        new KochavaModule(),
    ];
}
