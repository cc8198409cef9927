namespace GameServer;

/// <summary>The numbers of the six levels of difficulty.</summary>
internal static class Levels
{
    public const int Practice = 0;
    public const int Hardest = 5;
}
