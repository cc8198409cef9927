/*
 * Gives the rest of the game one method for each kind of dialog. The public methods fill in
 * default titles and messages, then pass the values to Show, which hands them to the DialogManager
 * as an untyped array. The dialog class chosen there names its prefab through one of the constants
 * here and takes the values in its Init method. Answers come back only through the callbacks.
 */
namespace Noxel.Core.UI.Dialog;

/// <summary>Opens the game's standard dialogs above all others. Without a screen to open them on, it does nothing.</summary>
public sealed class DialogService : SceneComponent
{
    /// <summary>
    /// Each path is also the UIController argument of its dialog class, so the constant ties class
    /// and prefab together.
    /// </summary>
    public const string ALERT_DIALOG = "UI/Dialog/Standart/pfAlertDialog@embeded";
    public const string CONFIRM_DIALOG = "UI/Dialog/Standart/pfConfirmDialog@embeded";
    public const string ATTACH_CONFIRM_DIALOG = "UI/Dialog/Standart/pfAttachConfirmDialog@embeded";
    public const string ERROR_DIALOG = "UI/Dialog/Standart/pfErrorDialog@embeded";
    public const string UNHANDLED_ERROR_DIALOG = "UI/Dialog/Standart/pfUnhandledErrorDialog@embeded";
    public const string DESCRIPTION_DIALOG = "UI/Dialog/Standart/pfMoreDetailsDialog@embeded";
    public const string FAKE_AD_DIALOG = "UI/Dialog/Standart/pfFakeAdDialog@embeded";
    public const string CONNECT_ERROR_DIALOG = "UI/Dialog/Standart/pfConnectErrorDialog@embeded";
    /// <summary>
    /// Titles and messages starting with # are keys, which the dialog translates when it shows
    /// them.
    /// </summary>
    public const string DEFAULT_ERROR_TITLE = "#dlgError_lblError";
    public const string DEFAULT_ERROR_MESSAGE = "#dlgError_lblMessegeError";
    public const string YES_BUTTON_TITLE = "#btnYes";
    public const string NO_BUTTON_TITLE = "#btnNo";

    /// <summary>
    /// A provider instead of the manager itself, because there may be no manager yet, or a
    /// different one later; Show asks anew each time.
    /// </summary>
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private L10nService _l10nService = null!;

    /// <param name="errorLog">If null, the call stack is used.</param>
    public void ShowSystemError(string? message = null, string? errorLog = null, Action? callback = null) =>
        Show<ErrorDialog>(DEFAULT_ERROR_TITLE, message ?? Unexplained(), callback, errorLog ?? Environment.StackTrace);

    /// <summary>
    /// Opens the dialog with the support button, unlike ShowSystemError. Only null is replaced: an
    /// empty message stays empty. With null for both message and log, the dialog gets the default
    /// title, the text of Unexplained, the callback and the current call stack.
    /// </summary>
    public void ShowUnhandledError(string? message, string? errorLog, Action? callback) =>
        Show<UnhandledErrorDialog>(DEFAULT_ERROR_TITLE, message ?? Unexplained(), callback, errorLog ?? Environment.StackTrace);

    /// <summary>
    /// Passes no log, so the stack recorded is that of this call and not that of the failure.
    /// </summary>
    public void ShowUnhandledError(string? message, Action? callback) => ShowUnhandledError(message, null, callback);

    public void ShowDefaultError(string? message, Action? callback = null) => ShowSystemError(message, null, callback);

    public void ShowAlert(string title, string message, Action? callback = null) => Show<AlertDialog>(title, message, callback);

    public void Confirm(string title, string message, ConfirmDialog.ConfirmDelegate callback) =>
        Confirm(title, message, YES_BUTTON_TITLE, NO_BUTTON_TITLE, callback);

    /// <summary>
    /// The yes title comes before the no title here and in ConfirmDialog.Init; both are strings, so
    /// a swap would compile and mislabel the buttons.
    /// </summary>
    public void Confirm(string title, string message, string yesButtonTitle, string noButtonTitle, ConfirmDialog.ConfirmDelegate callback) =>
        Show<ConfirmDialog>(title, message, yesButtonTitle, noButtonTitle, callback);

    /// <summary>Asks before an account is linked.</summary>
    public void ShowAttachConfirm(string title, string message, AttachConfirmDialog.ConfirmDelegate callback) =>
        ShowAttachConfirm(title, message, YES_BUTTON_TITLE, NO_BUTTON_TITLE, callback);

    public void ShowAttachConfirm(string title, string message, string yesButtonTitle, string noButtonTitle,
        AttachConfirmDialog.ConfirmDelegate callback) =>
        Show<AttachConfirmDialog>(title, message, yesButtonTitle, noButtonTitle, callback);

    /// <summary>Shows an item's picture and description.</summary>
    public void ShowDescriptionDialog(string title, string description, string iconId, Action? callBack = null) =>
        Show<DescriptionDialog>(title, description, iconId, callBack);

    /// <summary>The message for a failure without a text of its own. It tells the player where to find the log.</summary>
    private string Unexplained() => LogFile.Folder is { } folder
        ? $"{_l10nService.Message(DEFAULT_ERROR_MESSAGE)} {_l10nService.Message("#help_log")}\n{folder}"
        : DEFAULT_ERROR_MESSAGE;

    /// <summary>
    /// The compiler can't compare these values with the Init method of T. Whoever changes the
    /// parameters of one must change the other, in number, order and type.
    /// </summary>
    private void Show<T>(params object?[] initParams) where T : SceneComponent
    {
        // A manager that is missing or already destroyed means that no dialog opens and the
        // callback in the values never runs, so callers can't count on it for a step that must
        // happen.
        if (_dialogManager.Get() is { } manager && !manager.IsDestroyed()) manager.ShowModal<T>(initParams);
    }
}
