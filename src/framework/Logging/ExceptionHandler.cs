/*
 * While enabled, this component listens to Log.Written and gathers exceptions in a list, one entry
 * for each pair of message and stack trace. Flush writes the list to the log and empties it.
 * OnUpdate calls it when the time is up, and OnLogMessage calls it early for an error that keeps
 * coming back.
 */
namespace Vantor.Logger;

/// <summary>
/// Collects uncaught errors and logs them about once a second, so that an error in every frame doesn't flood the log.
/// The game uses its own class of this name instead.
/// </summary>
public class ExceptionHandler : SceneComponent
{
    /// <summary>
    /// Compared with a count that starts at 0 when the entry is added, so the fourth occurrence
    /// brings the count to 3 and flushes early.
    /// </summary>
    private const int MaxDuplicateExceptions = 3;
    private const float SecondsBetweenFlushes = 1;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ExceptionHandler>();

    private readonly List<ExceptionData> _exceptionList = [];
    private float _exceptionTime;

    protected override void OnEnabled() => Log.Written += OnLogMessage;

    protected override void OnDisabled() => Log.Written -= OnLogMessage;

    protected override void OnUpdate()
    {
        _exceptionTime += Clock.RealDelta;
        if (_exceptionTime > SecondsBetweenFlushes) Flush();
    }

    private void OnLogMessage(string message, string stackTrace, LogKind kind)
    {
        if (kind != LogKind.Exception) return;
        // Gives errors without a trace a visible text, which also serves as part of the key for
        // finding duplicates.
        if (stackTrace.Length == 0) stackTrace = "(empty stacktrace)";
        var known = _exceptionList.Find(data => data.Message == message && data.StackTrace == stackTrace);
        if (known == null) _exceptionList.Add(new ExceptionData(message, stackTrace));
        else if (++known.Count == MaxDuplicateExceptions) Flush();
    }

    private void Flush()
    {
        // Reset on an early flush too, so the next timed one is a full interval away.
        _exceptionTime = 0;
        foreach (var data in _exceptionList)
        {
            _logger.Error(data.Message.StartsWith("NullReferenceException", StringComparison.Ordinal)
                ? $"*NullReferenceException* at {data.StackTrace} \nwith message {data.Message}"
                : $"*Exception* {data.Message} ErrorStackTrace: {data.StackTrace}");
        }
        _exceptionList.Clear();
    }

    private sealed record ExceptionData(string Message, string StackTrace)
    {
        public int Count { get; set; }
    }
}
