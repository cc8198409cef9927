namespace Ad.Exception;

public sealed class AdException : System.Exception
{
    public AdException(AdErrorStatus errorStatus, string message) : base($"'{message}' with error status {errorStatus}") =>
        ErrorStatus = errorStatus;

    public AdException(AdErrorStatus errorStatus, string viewId, string message)
        : base($"'{message}' with error status {errorStatus} viewId={viewId}")
    {
        ErrorStatus = errorStatus;
        ViewId = viewId;
    }

    public AdErrorStatus ErrorStatus { get; }
    public string? ViewId { get; }
}
