namespace ZelkCommons.Loader.Item;

/// <summary>A file, loaded into a temporary folder of its own. Nothing of it stays after a failure.</summary>
public class BinaryLoadingItem : WebLoadingItem
{
    public const string PREFIX = "temp_";
    public const string TEMP = "Temp";

    private readonly string _folder = Path.Combine(App.DataFolder, TEMP, GenerateFileName());

    public BinaryLoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutMillis, float postprocessProgressPart)
        : base(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis, postprocessProgressPart) =>
        TargetPath = Path.Combine(_folder, GenerateFileName());

    public string TargetPath { get; }

    protected static string GenerateFileName() =>
        $"{PREFIX}{Math.Round((Clock.Now - DateTime.UnixEpoch).TotalMilliseconds)}_{Rng.Below(int.MaxValue)}";

    protected override Stream OpenTarget()
    {
        Directory.CreateDirectory(_folder);
        return File.Create(TargetPath);
    }

    protected override IPromise Postprocess() => Promise.Resolved();

    protected override void StopLoading()
    {
        base.StopLoading();
        if (Cancelled && !Completed) CleanUp();
    }

    protected override void CleanUp()
    {
        // A cancelled download may hold its file for a moment longer.
        if (!TryDelete(out _)) MainThreadDispatcher.EnqueueNextFrame(() =>
        {
            if (!TryDelete(out var error)) _logger.Warn($"File {TargetPath} delete error", error!);
        });
    }

    private bool TryDelete(out Exception? error)
    {
        error = null;
        try
        {
            if (Directory.Exists(_folder)) Directory.Delete(_folder, recursive: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            error = failure;
        }
        return error == null;
    }
}
