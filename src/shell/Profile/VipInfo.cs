namespace Noxel.Vip;

/// <summary>A status for some time: no adverts, and more for free.</summary>
public sealed class VipInfo(DateTime finishTime)
{
    /// <summary>By the device's clock.</summary>
    public DateTime FinishTime { get; } = finishTime;

    public static VipInfo FromDto(VipDto dto) => new(TimeUtils.FromUnixTimestamp(dto.FinishTime));

    public bool IsActve() => FinishTime > Clock.Now;
}

/// <summary>The end in seconds since 1970.</summary>
public sealed record VipDto(long FinishTime);
