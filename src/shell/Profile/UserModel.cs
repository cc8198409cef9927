namespace Noxel.User;

/// <summary>A player as the game server knows them.</summary>
public sealed class UserModel
{
    public int Id { get; init; }
    public string? Name { get; set; }
    public AclRole Role { get; init; }

    /// <summary>Two letters.</summary>
    public string? Country { get; init; }
}
