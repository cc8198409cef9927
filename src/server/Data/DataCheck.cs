namespace GameServer;

internal static class DataCheck
{
    public static List<string> Run(string folder) => [];
}
