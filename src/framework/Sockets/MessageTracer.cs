/*
 * Renders an object as JSON-like text. Trace sets up the text and catches failures, Append writes
 * one value and calls itself for elements and fields, and AppendAll adds brackets and commas. One
 * set of written objects goes through the whole recursion. Strings aren't escaped, so the text is
 * for reading and not for parsing.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Vantor.Qor.Client.Util;

/// <summary>Writes what a message holds as one line for the log.</summary>
public static class MessageTracer
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("MessageTracer");

    public static string Trace(object? value)
    {
        try
        {
            var text = new StringBuilder();
            // Compares by reference, so two equal but separate objects are both written out.
            Append(text, value, new HashSet<object>(ReferenceEqualityComparer.Instance));
            return text.ToString();
        }
        catch (Exception error)
        {
            _logger.Error($"message trace failed {value?.GetType().FullName}", error);
            // What was written so far is dropped, and the caller's log line goes on with an empty
            // text.
            return "";
        }
    }

    private static void Append(StringBuilder text, object? value, HashSet<object> written)
    {
        switch (value)
        {
            case null: text.Append("null"); return;
            // Enums have to be caught here: they are convertible value types too and would match
            // the next case.
            case string or char or Enum: text.Append('"').Append(value).Append('"'); return;
            // The invariant culture keeps numbers and dates the same on every machine. Other
            // structs go on to the cases below.
            case ValueType and (IConvertible or DateTime): text.Append(Convert.ToString(value, CultureInfo.InvariantCulture)); return;
        }
        // Ends cycles. Objects stay in the set, so a mere repetition is shortened too: a list that
        // holds the same object twice shows it once and then <ref>.
        if (!written.Add(value))
        {
            text.Append("<ref>");
            return;
        }
        switch (value)
        {
            case IList list:
                AppendAll(text, "[]", list.Cast<object?>(), element => Append(text, element, written));
                break;
            case IDictionary map:
                AppendAll(text, "{}", map.Cast<DictionaryEntry>(), entry =>
                {
                    text.Append('"').Append(entry.Key).Append("\":");
                    Append(text, entry.Value, written);
                });
                break;
            case ITransferable:
                text.Append(value);
                break;
            default:
                // Other classes are shown by the fields that serialization knows.
                AppendAll(text, "{}", SerializationContext.GetDescriptor(value.GetType()).Fields, field =>
                {
                    text.Append('"').Append(field.Name).Append("\":");
                    // The value of a write-only field isn't read, so it stays out of the log.
                    if (field.IsWriteOnly) text.Append("<writeOnly>");
                    else Append(text, field.ReadValue(value), written);
                });
                break;
        }
    }

    private static void AppendAll<T>(StringBuilder text, string brackets, IEnumerable<T> elements, Action<T> append)
    {
        text.Append(brackets[0]);
        var first = true;
        foreach (var element in elements)
        {
            if (!first) text.Append(',');
            first = false;
            append(element);
        }
        text.Append(brackets[1]);
    }
}
