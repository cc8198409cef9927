namespace IoC.Scope;

/// <summary>How long a service lives: the whole run, or one screen. <see cref="INSTANCE"/> takes no registrations.</summary>
public enum ScopeType
{
    APP = 0,
    SCREEN = 1,
    INSTANCE = 2,
}
