namespace Noxel;

/// <summary>
/// Tells the player why the start failed: in a dialog once there is a screen for one, else in plain text above everything.
/// Whatever happens, the player can try again.
/// </summary>
internal sealed class StartError(Exception error, Action then, Action restart)
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<StartError>();

    private bool _plain;

    private static bool HasScreen => AppContext.Container != null && AppContext.Resolve<ScreenManager>().CurrentScreenType != null;

    public void Show()
    {
        try
        {
            if (HasScreen) ShowDialog();
        }
        catch (Exception second)
        {
            _logger.Error($"Error at handle exception {error}", second);
        }
        KeepVisible();
    }

    /// <summary>Shows the plain text when no dialog is open: a dialog may fail to load, or be closed without leading anywhere.</summary>
    public void KeepVisible()
    {
        if (_plain || HasDialog()) return;
        _plain = true;
        App.ShowFatal(Text("startError_title", "The game can't start"), Explain(), Text("btnRetry", "Try again"), restart);
    }

    private static bool HasDialog()
    {
        try
        {
            return HasScreen && AppContext.Resolve<DialogManager>().HasAnyDialog();
        }
        catch (Exception second)
        {
            _logger.Warn("No dialogs", second);
            return false;
        }
    }

    private void ShowDialog()
    {
        AppContext.Resolve<OverlayManager>().HidePreloader();
        if (error is StartException) AppContext.Resolve<DialogService>().ShowSystemError(error.Message, error.ToString(), then);
        else AppContext.Resolve<ErrorService>().HandleError(error, then);
    }

    private string Explain()
    {
        if (error is StartException) return AppContext.Container == null ? error.Message : AppContext.Resolve<L10nService>().Message(error.Message);
        if (ErrorService.IsVersionTooOld(error)) return AppContext.Resolve<L10nService>().Message(ErrorService.INVALID_VERSION);
        return Text("startError_damaged", "Something the game needs is missing or damaged. Installing the game again may help.") + "\n" + (LogFile.Folder is { } folder
            ? $"{Text("help_log", "The file game.log tells what happened. Send it along with your question. It is in")}\n{folder}"
            : error.Message);
    }

    /// <summary>In English until the translations have been loaded.</summary>
    private static string Text(string key, string english) =>
        AppContext.Container != null && AppContext.Resolve<L10nService>() is var texts && texts.HasTranslation(key)
            ? texts.Message(L10nService.PLACEHOLDER + key)
            : english;
}

/// <summary>A start that can't go on. The message is for the player; it may be the key of a text.</summary>
public sealed class StartException(string message) : Exception(message);
