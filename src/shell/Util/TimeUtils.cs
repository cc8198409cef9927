using System.Globalization;

namespace Noxel.Util;

/// <summary>Unix times and texts for timers.</summary>
public static class TimeUtils
{
    public const int MINUTE_IN_HOUR = 60;
    public const int HOUR_IN_DAY = 24;
    public const int SECOND_IN_DAY = 86400;
    public const int SECOND_IN_MINUTE = 60;
    public const int MILLISECOND_IN_SECOND = 1000;
    public const int MILLISECOND_IN_MINUTE = 60000;

    public static long Now() => ToUnixTimestamp(Clock.UtcNow);

    public static long ToUnixTimestamp(DateTime dateTime) => ToMsTimestamp(dateTime) / MILLISECOND_IN_SECOND;

    public static long NowMs() => ToMsTimestamp(Clock.UtcNow);

    public static long ToMsTimestamp(DateTime dateTime) => (dateTime.ToUniversalTime() - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTime FromUnixTimestamp(long timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp).ToLocalTime();

    /// <summary>Hours, minutes and seconds; whole days are dropped.</summary>
    public static string ConvertToTimerFormat(int time) => Format(TimeSpan.FromSeconds(time), @"hh\:mm\:ss");

    /// <summary>Hours and minutes, rounded up so that a running timer never shows zero.</summary>
    public static string ConvertToTimerWithoutSeconds(int time) => Format(TimeSpan.FromSeconds(time + SECOND_IN_MINUTE), @"hh\:mm");

    /// <summary>As in 1:05, for a short wait.</summary>
    public static string ConvertToMinutesFormat(int time) => Format(TimeSpan.FromSeconds(time), @"m\:ss");

    public static string ConvertToDateTimeFormat(int time) =>
        DateTime.UnixEpoch.AddSeconds(time).ToString("dd.MM.yyyy hh:mm", CultureInfo.InvariantCulture);

    public static int MinToSec(int minutes) => minutes * SECOND_IN_MINUTE;

    /// <summary>By how many minutes the device's time zone is ahead of UTC, without daylight saving.</summary>
    public static int TimeZoneOffset() => Clock.ZoneMinutes;

    public static int AddDays(int timestamp, int countDays) => timestamp + countDays * SECOND_IN_DAY;

    private static string Format(TimeSpan time, string format) => time.ToString(format, CultureInfo.InvariantCulture);
}
