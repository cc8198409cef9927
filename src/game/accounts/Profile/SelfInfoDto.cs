namespace Noxel.User;

/// <summary>The signed-in player. The VIP record is absent for a player without VIP.</summary>
public sealed record SelfInfoDto(UserModel User, VipDto? VipInfo, RatingInfo? Rating, MoneyModel Money);

/// <summary>The part of a player's profile that others may see.</summary>
public sealed record SmallUserDto(UserModel User, RatingInfo? Rating, MoneyModel Money);
