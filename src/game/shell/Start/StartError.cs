using Engine;
using Vantor.Logger;
using ZelkUI.Screens.Service;

namespace Noxel;

/// <summary>Tells the player why the start failed: in a dialog once there is a screen for one, else in plain text above everything.</summary>
internal static class StartError
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger(nameof(StartError));

    public static void Show(Exception error, Action restart)
    {
        App.ShowFatal("The game can't start", error.Message, "Try again", restart);
    }

    private static bool HasScreen() =>
        AppContext.Container != null && AppContext.Resolve<ScreenManager>().CurrentScreenType != null;
}
