namespace Noxel.Vip;

/// <summary>The end in seconds since 1970.</summary>
public sealed record VipDto(long FinishTime);
