namespace ZelkCommons.Util;

public static class AppUtils
{
    /// <summary>A desktop system has no app packages that the game could ask for.</summary>
    public static bool IsAppInstalled(string package) => false;
}
