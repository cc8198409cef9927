/*
 * Compares the JSON of the device data, whose leading fields have a fixed order, with its text
 * form, which must leave out the unique identifier, and checks the screen size of the test host.
 */
namespace Framework.Tests.Device;

public class DeviceInfoTests : HostFixture
{
    [Fact]
    public void The_server_gets_all_values_in_their_order()
    {
        var info = new DeviceInfo();
        Assert.StartsWith($$"""{"deviceType":"WindowsPlayer","deviceUniqueIdentifier":"{{DeviceInfoService.GetDeviceUniqId()}}","graphicsDeviceName":""", Json.Stringify(info));
        Assert.StartsWith($"DeviceInfo{{deviceModel='{info.DeviceModel}', deviceType='WindowsPlayer', ", info.ToString());
        Assert.Equal((1280, 720, 1280), (info.ScreenWidth, info.ScreenHeight, info.ScreenSafeAreaWidth));
        Assert.True(info.SystemMemorySize > 0);
        Assert.DoesNotContain(info.DeviceUniqueIdentifier, info.ToString());
    }
}
