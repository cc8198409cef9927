namespace Noxel.User;

/// <summary>The signed-in player. Services read it and change it in place.</summary>
public sealed class SelfInfo
{
    /// <summary>Null until the profile has been loaded.</summary>
    public UserModel? User { get; set; }
    public VipInfo? VipInfo { get; set; }
    public RatingInfo? RatingInfo { get; set; }
    public MoneyModel Money { get; set; } = new();
    public bool FacebookAttached { get; set; }

    public bool VipActive => VipInfo?.IsActve() ?? false;
    public bool HasUserName => !string.IsNullOrEmpty(User?.Name);
    public bool LoggedIdn => User != null;
    public bool HasRating => RatingInfo is { Rating: > 0 };
}
