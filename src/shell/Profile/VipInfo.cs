namespace Noxel.Vip;

/// <summary>The player's VIP status. While it lasts there are no adverts, and more is free.</summary>
public sealed class VipInfo(DateTime finishTime)
{
    /// <summary>When the status ends, by the device's clock.</summary>
    public DateTime FinishTime { get; } = finishTime;

    public static VipInfo FromDto(VipDto dto) => new(TimeUtils.FromUnixTimestamp(dto.FinishTime));

    public bool IsActve() => FinishTime > Clock.Now;
}

/// <summary>VIP as the server sends it, with its end in seconds since 1970.</summary>
public sealed record VipDto(long FinishTime);
