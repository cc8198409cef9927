/*
 * Throws an InvalidOperationException when a condition the caller relies on fails.
 */
namespace ZelkUI.Core.Model;

internal static class Precondition
{
    public static void Check(bool holds, string? message = null)
    {
        if (!holds) throw new InvalidOperationException(message);
    }
}
