namespace ZelkCommons.Extension;

public static class DateTimeExtension
{
    /// <summary>Seconds since 1970 in the date's own time zone.</summary>
    public static int Timestamp(this DateTime date) => (int)(date - DateTime.UnixEpoch).TotalSeconds;
}
