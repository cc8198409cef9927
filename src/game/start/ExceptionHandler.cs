/*
 * Gathers errors from two events, Log.Written and Promise.Unhandled, while the component is
 * enabled. HandleException merges equal ones in a waiting list, and LogExceptions empties that
 * list into the log. This happens when the timer runs out, when one error has been repeated often
 * enough, and when the component is disabled, so that nothing waiting is lost.
 */
namespace Noxel;

/// <summary>
/// Logs errors that nobody caught, once a second. Equal ones become one record for up to four of them, so that a fault in every
/// frame fills the log more slowly.
/// </summary>
public sealed class ExceptionHandler : SceneComponent
{
    /// <summary>
    /// Count is 0 for the first occurrence and 3 at the fourth, which makes the whole list go out
    /// at once.
    /// </summary>
    private const int MaxDuplicateExceptions = 3;
    private const float SecondsBetweenFlushes = 1;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ExceptionHandler>();

    private readonly List<ExceptionData> _exceptionList = [];
    private float _exceptionTime;

    protected override void OnEnabled()
    {
        Log.Written += OnLogMessage;
        Promise.Unhandled += OnUnhandledRejection;
    }

    protected override void OnUpdate()
    {
        _exceptionTime += Clock.RealDelta;
        if (_exceptionTime > SecondsBetweenFlushes) LogExceptions();
    }

    protected override void OnDisabled()
    {
        Log.Written -= OnLogMessage;
        Promise.Unhandled -= OnUnhandledRejection;
        LogExceptions();
    }

    private void OnLogMessage(string message, string stackTrace, LogKind kind)
    {
        if (kind != LogKind.Exception) return;
        HandleException(new ExceptionData(message, stackTrace.Length > 0 ? stackTrace : "(empty stacktrace)", null));
    }

    private void OnUnhandledRejection(object sender, Exception error) =>
        HandleException(new ExceptionData(error.Message, error.StackTrace ?? "", error));

    private void HandleException(ExceptionData data)
    {
        var known = _exceptionList.Find(data.IsSame);
        if (known == null) _exceptionList.Add(data);
        else if (++known.Count == MaxDuplicateExceptions) LogExceptions();
    }

    private void LogExceptions()
    {
        // An early flush restarts the timer too, so the next timed one is a full interval away.
        _exceptionTime = 0;
        // The list is copied and emptied before logging starts. An error reported during the loop
        // then joins the empty list and can't disturb the loop.
        ExceptionData[] waiting = [.. _exceptionList];
        _exceptionList.Clear();
        foreach (var data in waiting) _logger.Error(data.ToRecord());
    }

    private sealed class ExceptionData(string message, string stackTrace, Exception? exception)
    {
        /// <summary>How often the same error was repeated.</summary>
        public int Count { get; set; }

        private string Message { get; } = message;
        private string StackTrace { get; } = stackTrace;

        /// <summary>
        /// The same message from two places stays two records, because the stack traces differ.
        /// </summary>
        public bool IsSame(ExceptionData other) => Message == other.Message && StackTrace == other.StackTrace;

        public LogRecord ToRecord()
        {
            // Only promise rejections carry the exception itself. Errors from the log are plain
            // text, so their kind is read from the start of the message.
            if (exception != null)
                return LogRecord.Create($"*Uncaught Exception* type={exception.GetType().Name} withMessage={Message}").Exception(exception);
            return Message.StartsWith("NullReferenceException", StringComparison.Ordinal)
                ? LogRecord.Create($"*NullReferenceException* at {StackTrace} \nwith message {Message}")
                : LogRecord.Create("*Exception* Message=" + Message).Tag("stackTrace", StackTrace);
        }
    }
}
