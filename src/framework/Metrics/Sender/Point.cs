/*
 * Carries one measurement from builder to senders; its dictionaries are shared, not copied.
 */
namespace Ovrin.Sender;

public sealed record Point(string Measurement, IReadOnlyDictionary<string, object?> Fields, IReadOnlyDictionary<string, string> Tags);
