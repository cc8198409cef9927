/*
 * Returns the device's id directly, while a request for the advertising id calls onError before it
 * returns.
 */
namespace ZelkCommons.Device;

public static class DeviceInfoService
{
    public static string GetDeviceUniqId() => DeviceFacts.Id;

    /// <summary>Desktop systems have no advertising id.</summary>
    public static void GetDeviceAdvertisingIdentifierAsync(Action<string, bool> onSuccess, Action<string> onError) =>
        onError("This device has no advertising identifier");
}
