namespace WebApi.Dto;

/// <summary>The answer to a question that takes the server time.</summary>
public sealed class PendingResponse(object? data, int delayTime)
{
    public object? Data { get; } = data;

    /// <summary>Ask again after this many seconds; 0 or below when the data is final.</summary>
    public int DelayTime { get; } = delayTime;
}
