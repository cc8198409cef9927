namespace Noxel.User;

/// <summary>A role may do what each lower one may.</summary>
public enum AclRole
{
    USER = 0,
    ADMIN = 10,
}

public static class AclRoleExtensions
{
    public static AclRole ValueOf(string name) => Enum.Parse<AclRole>(name, ignoreCase: true);

    /// <summary>In lower camel case; empty for a number that is no role.</summary>
    public static string GetName(this AclRole role) => Enum.GetName(role)?.UnderscoreToCamelCase().Uncapitalize() ?? "";

    /// <summary>Whether a role has this name. Upper and lower case matter.</summary>
    public static bool ContainsName(string name) => Enum.GetValues<AclRole>().Any(role => role.GetName() == name);
}
