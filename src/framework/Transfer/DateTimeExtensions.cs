/*
 * Converts between DateTime and whole milliseconds since the Unix epoch. Fractions of a
 * millisecond are dropped, and reading back gives local time.
 */
namespace Vantor.Qor.Client.Util;

public static class DateTimeExtensions
{
    public static long ToMilliseconds(this DateTime dateTime) =>
        (dateTime.ToUniversalTime() - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTime FromMilliseconds(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds).ToLocalTime();
}
