using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>One call as its handler sees it: who asks, what was sent, and the open transaction.</summary>
internal sealed class Call(Db db, long userId, long now, IFormCollection form)
{
    public const int IdLength = 100;
    public const int TextLength = 1000;
    public const int RecordLength = 64 << 10;

    public Db Db => db;

    /// <summary>The user who calls, known from his token; 0 if the call needs none. Ids sent as fields prove nothing.</summary>
    public long UserId => userId;

    /// <summary>Unix seconds.</summary>
    public long Now => now;

    public IEnumerable<string> FieldNames => form.Keys;

    public bool Has(string field) => form.ContainsKey(field);

    public string Id(string field) => Text(field, IdLength);

    public string Text(string field, int longest = TextLength)
    {
        var values = form[field];
        if (values.Count != 1)
            throw Bad(field, values.Count == 0 ? "is missing" : "was sent twice");
        var text = values[0]!;
        return text.Length <= longest ? text : throw Bad(field, "is too long");
    }

    public int Int(string field, int least = int.MinValue, int most = int.MaxValue) =>
        int.TryParse(Text(field), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most
            ? number
            : throw Bad(field, "is no number that fits here");

    public T Record<T>(string field, int longest = RecordLength) where T : class
    {
        var text = Text(field, longest);
        try
        {
            Json.CheckTexts(text);
            return Json.Read<T>(text) ?? throw Bad(field, "is empty");
        }
        catch (JsonException)
        {
            throw Bad(field, "is no such record");
        }
    }

    public static Refusal Bad(string field, string why) => new(ErrorCode.BadField, $"{field} {why}");
}
