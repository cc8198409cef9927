/*
 * Compares a call's signature with one computed from its fields and the key, then records its ruid
 * in _seen so that a repeat is refused. Check works in this order, so calls with a wrong signature
 * add nothing to _seen. It also runs Forget, which drops ids older than ten minutes but sweeps
 * only about once a minute.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>Checks that a call was signed with the shared key and comes for the first time.</summary>
internal sealed class Signatures(string key, TimeProvider clock)
{
    private static readonly TimeSpan _remembered = TimeSpan.FromMinutes(10);

    private readonly ConcurrentDictionary<string, DateTimeOffset> _seen = [];
    private DateTimeOffset _nextSweep;

    public void Check(IFormCollection form, string? signature)
    {
        var expected = Encoding.ASCII.GetBytes(Sign(form, key));
        if (signature == null || !CryptographicOperations.FixedTimeEquals(expected, Encoding.UTF8.GetBytes(signature)))
            throw new Refusal(ErrorCode.BadSignature, "the call has no signature or a wrong one");
        var id = form["ruid"].ToString();
        if (id.Length is 0 or > Call.IdLength)
            throw new Refusal(ErrorCode.BadSignature, "ruid is missing or too long");
        var now = clock.GetUtcNow();
        Forget(now);
        // TryAdd tests and records in one step, so of two simultaneous calls with the same ruid
        // only one passes.
        if (!_seen.TryAdd(id, now))
            throw new Refusal(ErrorCode.Duplicate, "this call came before");
    }

    /// <summary>
    /// Fields are sorted by name, ignoring case, and joined without separators, with the key last:
    /// b=2 and a=1 with key K give a=1b=2K, which is then hashed.
    /// </summary>
    private static string Sign(IFormCollection fields, string key)
    {
        var text = new StringBuilder();
        foreach (var (name, value) in fields.OrderBy(f => f.Key, StringComparer.OrdinalIgnoreCase))
            text.Append(name).Append('=').Append(value.ToString());
        return Secrets.Md5(text.Append(key).ToString());
    }

    private void Forget(DateTimeOffset now)
    {
        if (now < _nextSweep)
            return;
        _nextSweep = now + TimeSpan.FromMinutes(1);
        foreach (var (id, seen) in _seen)
        {
            if (now - seen > _remembered)
                _seen.TryRemove(id, out _);
        }
    }
}
