/*
 * Collects facts about hardware, system and screen for the server and the log. Every value is read
 * while the object is being built and can't be set afterwards, so a later change, such as a new
 * window size, shows only in a new object. Moving a property changes the JSON. ToString keeps its
 * own list in its own order, so a new property must be added there by hand to appear in the log.
 */
namespace ZelkCommons.Device;

/// <summary>The device as it was when this object was created. The order of the properties is that of the JSON sent to the server.</summary>
public sealed class DeviceInfo
{
    public string DeviceType { get; } = App.PlatformName;
    /// <summary>
    /// The same value as DeviceInfoService.GetDeviceUniqId returns. Only ToString masks it; the
    /// property itself holds it in full, so don't log the property or the JSON.
    /// </summary>
    public string DeviceUniqueIdentifier { get; } = DeviceFacts.Id;
    public string GraphicsDeviceName { get; } = DeviceFacts.GraphicsName;
    /// <summary>
    /// In megabytes, as is SystemMemorySize.
    /// </summary>
    public int GraphicsMemorySize { get; } = DeviceFacts.GraphicsMemoryMb;
    public int GraphicsShaderLevel { get; } = DeviceFacts.ShaderLevel;
    public int SystemMemorySize { get; } = DeviceFacts.MemoryMb;
    public int ScreenWidth { get; } = Display.Width;
    public int ScreenHeight { get; } = Display.Height;
    /// <summary>
    /// The cast cuts off the fraction instead of rounding: 1079.6 becomes 1079. The same holds for
    /// the height and both offsets.
    /// </summary>
    public int ScreenSafeAreaWidth { get; } = (int)Display.SafeArea.Width;
    public int ScreenSafeAreaHeight { get; } = (int)Display.SafeArea.Height;
    public int ScreenSafeAreaOffsetX { get; } = (int)Display.SafeArea.X;
    public int ScreenSafeAreaOffsetY { get; } = (int)Display.SafeArea.Y;
    public string GraphicsDeviceVersion { get; } = DeviceFacts.GraphicsVersion;
    public string OperatingSystem { get; } = DeviceFacts.OsText;
    public int ProcessorCount { get; } = DeviceFacts.ProcessorCount;
    /// <summary>
    /// In megahertz.
    /// </summary>
    public int ProcessorFrequency { get; } = DeviceFacts.ProcessorMhz;
    public string ProcessorType { get; } = DeviceFacts.ProcessorType;
    public int GraphicsDeviceId { get; }
    public string GraphicsDeviceVendor { get; } = DeviceFacts.GraphicsVendor;
    public int GraphicsDeviceVendorId { get; }
    public string DeviceModel { get; } = DeviceFacts.Model;

    /// <summary>For the log. The device's id is masked: it is the login of its account.</summary>
    public override string ToString() =>
        $"DeviceInfo{{deviceModel='{DeviceModel}', deviceType='{DeviceType}', deviceUniqueIdentifier='***', " +
        $"graphicsDeviceName='{GraphicsDeviceName}', graphicsMemorySize={GraphicsMemorySize}, graphicsShaderLevel={GraphicsShaderLevel}, " +
        $"systemMemorySize={SystemMemorySize}, screenWidth={ScreenWidth}, screenHeight={ScreenHeight}, " +
        $"screenSafeAreaWidth={ScreenSafeAreaWidth}, screenSafeAreaHeight={ScreenSafeAreaHeight}, " +
        $"screenSafeAreaOffsetX={ScreenSafeAreaOffsetX}, screenSafeAreaOffsetY={ScreenSafeAreaOffsetY}, " +
        $"graphicsDeviceVersion='{GraphicsDeviceVersion}', operatingSystem='{OperatingSystem}', processorCount={ProcessorCount}, " +
        $"processorFrequency={ProcessorFrequency}, processorType='{ProcessorType}', graphicsDeviceId={GraphicsDeviceId}, " +
        $"graphicsDeviceVendor='{GraphicsDeviceVendor}', graphicsDeviceVendorId={GraphicsDeviceVendorId}}}";
}
