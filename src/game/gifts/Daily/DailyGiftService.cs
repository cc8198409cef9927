namespace Noxel.DailyGift;

public sealed class DailyGiftEndpoint
{
    private const int TimeoutSeconds = 60;
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<DailyGiftModel> GetDailyGift() => Call("dailyGift/get");

    /// <summary>Resolves with null when the server refuses.</summary>
    public IPromise<DailyGiftModel?> TakeDailyGift() => Call("dailyGift/take")!;

    private IPromise<DailyGiftModel> Call(string path) => _apiClient.Request<DailyGiftModel>(
        ApiRequest.Create(path).AddParam("utcOffset", PlayerCalendar.OffsetMinutes).Timeout(TimeoutSeconds).MaxRetryCount(MaxRetryCount).Build());
}

/// <summary>Days in the player's time zone: a new one begins at his midnight.</summary>
internal static class PlayerCalendar
{
    public static int OffsetMinutes => (int)TimeZoneInfo.Local.GetUtcOffset(Clock.UtcNow).TotalMinutes;

    public static int DayOf(long time) => (int)((time + OffsetMinutes * TimeUtils.SECOND_IN_MINUTE) / TimeUtils.SECOND_IN_DAY);
}

/// <summary>A gift for every day on which the player comes back. The server decides; this service tells which gift can be taken.</summary>
public sealed class DailyGiftService : INetInitializable
{
    [Inject] private DailyGiftEndpoint _dailyGiftEndpoint = null!;
    [Inject] private DescriptorCollection<DailyGiftDescriptor> _gifts = null!;
    [Inject] private ServerTimeService _serverTimeService = null!;
    private DailyGiftModel? _model;

    public DailyGiftModel DailyGiftModel => _model ?? throw new InvalidOperationException("The daily gift has not been loaded yet");

    private int DaysSinceGift => PlayerCalendar.DayOf(_serverTimeService.CurrentServerTime) - PlayerCalendar.DayOf(DailyGiftModel.TakeTime);

    private int FirstDay => _gifts.First().GetId();

    public IPromise Initialize() => _dailyGiftEndpoint.GetDailyGift().Then(model => { _model = model; });

    public IPromise TakeGift() => _dailyGiftEndpoint.TakeDailyGift().Then(
        model => UpdateModel(model ?? throw new ArgumentException("Can't validate gift on server")));

    /// <summary>Whether the player can take a gift today: the next one or, after a missed day, the first.</summary>
    public bool IsAwardAvailable() => DaysSinceGift > 0;

    public bool IsLastGiftTaken() =>
        _gifts.Last().GetId() == DailyGiftModel.Day && DailyGiftModel.DailyGiftStatus == DailyGiftStatus.TAKE_AWARD;

    /// <summary>A player who has missed a day starts again with the first gift.</summary>
    public bool CanTakeFirstGift(int day) => day == FirstDay && DaysSinceGift > 1;

    /// <summary>Whether the gift of this day can be taken now. After the last gift comes the first one.</summary>
    public bool CanTake(int day) => CanTakeFirstGift(day) || (DaysSinceGift == 1 && day == (IsLastGiftTaken() ? FirstDay : DailyGiftModel.Day));

    /// <summary>When the gifts begin again with the first, none of them counts as taken.</summary>
    public bool IsTaken(int day) => !CanTake(FirstDay) && (IsLastGiftTaken() || day < DailyGiftModel.Day);

    public void UpdateModel(DailyGiftModel model) =>
        (DailyGiftModel.Day, DailyGiftModel.DailyGiftStatus, DailyGiftModel.TakeTime) = (model.Day, model.DailyGiftStatus, model.TakeTime);
}

public sealed class DailyGiftModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<DailyGiftEndpoint>();
        container.RegisterSingleton<DailyGiftService>();
    }
}
