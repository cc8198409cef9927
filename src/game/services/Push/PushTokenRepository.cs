namespace DereDud.FirebaseEx.Repository;

/// <summary>The address under which push messages reach this device. It has none until a messaging service gives it one.</summary>
public sealed class PushTokenRepository
{
    private readonly List<Promise<string>> _waiting = [];
    private string? _token;

    public IPromise<string> GetToken()
    {
        if (_token != null) return Promise<string>.Resolved(_token);
        var promise = new Promise<string>();
        _waiting.Add(promise);
        return promise;
    }

    public void SetToken(string token)
    {
        _token = token;
        Promise<string>[] waiting = [.. _waiting];
        _waiting.Clear();
        foreach (var promise in waiting) promise.Resolve(token);
    }
}
