namespace Noxel.User;

/// <summary>A role may do what each lower one may.</summary>
public enum AclRole
{
    USER = 0,
    ADMIN = 10,
}
