using System.Globalization;

namespace WebApi;

/// <summary>One call to the game server. The client and its filters change it while it is sent.</summary>
public sealed class ApiRequest
{
    private ApiRequest(Builder builder)
    {
        Path = builder.Path;
        Parameters = builder.Parameters;
        Headers = builder.Headers;
        RetryCount = builder.RetryCount;
        IgnoreAuth = builder.NoAuth;
        IgnoreProtection = builder.NoProtection;
        TimeoutSec = builder.TimeoutSec;
        FireEventOnError = builder.FireEvent;
    }

    public string Path { get; }
    public Dictionary<string, object?> Parameters { get; }
    public Dictionary<string, string> Headers { get; }

    /// <summary>Whether to send the call again if the server takes it for a duplicate, which can happen even to a first attempt.</summary>
    public bool RetryOnDuplicate { get; set; } = true;

    /// <summary>The token was renewed for this call. If the server refuses the new one too, the call fails.</summary>
    internal bool TokenRenewed { get; set; }

    /// <summary>Resends left; -1 has no limit.</summary>
    public int RetryCount { get; private set; }
    public bool Retrying { get; private set; }
    public bool IgnoreAuth { get; }
    public bool IgnoreProtection { get; }
    public int TimeoutSec { get; }
    public bool FireEventOnError { get; }
    public bool CanRetry => RetryCount is > 0 or -1;

    /// <summary>How often the call has been resent in a row. A usable answer ends the row.</summary>
    internal int ResendsInARow { get; private set; }

    public static Builder Create(string path) => new(path);

    public void UpdateRetrying(bool retrying)
    {
        if (retrying && RetryCount > 0) RetryCount--;
        Retrying = retrying;
        ResendsInARow = retrying ? ResendsInARow + 1 : 0;
    }

    public void AddParam(string name, object? val) => Parameters[name] = val;

    public void AddHeader(string name, string val) => Headers[name] = val;

    /// <summary>The form fields as they are sent, without those that are null.</summary>
    public Dictionary<string, string> PrepareParameters()
    {
        var fields = new Dictionary<string, string>();
        foreach (var (name, value) in Parameters)
            if (WrapValue(value) is { } text)
                fields.Add(name, text);
        return fields;
    }

    public static string? WrapValue(object? value) => value switch
    {
        null => null,
        string text => text,
        _ when value.GetType().IsPrimitive => Convert.ToString(value, CultureInfo.InvariantCulture),
        _ => Json.Stringify(value),
    };

    /// <summary>For the log: secrets are masked.</summary>
    public string DumpString() => $"[{Path}]{Secrets.Hide(Parameters)}";

    public sealed class Builder
    {
        internal Builder(string path) => Path = path;

        internal string Path { get; }
        internal Dictionary<string, object?> Parameters { get; } = [];
        internal Dictionary<string, string> Headers { get; } = [];
        internal int RetryCount { get; private set; } = -1;
        internal bool NoAuth { get; private set; }
        internal bool NoProtection { get; private set; }
        internal int TimeoutSec { get; private set; } = 30;
        internal bool FireEvent { get; private set; } = true;

        /// <summary>-1 resends without limit, 0 never.</summary>
        public Builder MaxRetryCount(int val) => With(() => RetryCount = val);

        public Builder AddParam(string name, object? val) => With(() => Parameters[name] = val);

        public Builder AddParams<T>(IEnumerable<KeyValuePair<string, T>> p)
        {
            foreach (var (name, val) in p) AddParam(name, val);
            return this;
        }

        public Builder IgnoreAuth(bool ignore = true) => With(() => NoAuth = ignore);

        public Builder IgnoreProtection(bool ignore = true) => With(() => NoProtection = ignore);

        public Builder Timeout(int timeoutSec) => With(() => TimeoutSec = timeoutSec);

        public Builder FireOnError(bool val) => With(() => FireEvent = val);

        public ApiRequest Build() => new(this);

        private Builder With(Action change)
        {
            change();
            return this;
        }
    }
}
