/*
 * Checks that points built with chained calls reach a local UDP listener as lines of the InfluxDB
 * protocol. A test configures the client with Config, sends a point and reads it from the
 * collector; the formatting of field values is tested directly on InfluxSyntax.
 */
using System.Net.Sockets;

namespace Framework.Tests.Metrics;

public sealed class OvrinClientTests : IDisposable
{
    private readonly UdpListener _collector = new();
    private readonly OvrinClient _client = new();

    public void Dispose() => _collector.Dispose();

    [Fact]
    public void Points_reach_the_collector_as_lines()
    {
        _client.Configure(Config());
        _client.Point("net.connected").Tag("stage", "x\\").Tag("empty", "").Field("funnel", 3).Send();
        // Configured tags come before the point's own. The dot becomes an underscore, the space is
        // escaped, the trailing backslash is dropped, the empty tag is left out and the integer
        // gets an "i".
        Assert.Equal("""ov_net_connected,buildName=b\ 1,project=p,stage=x funnel=3i""", _collector.Receive());
        _client.Error("account_connect").Message("bad \"x\"").Send();
        // A raw string cannot end in a quote directly before its closing quotes, hence the space
        // and TrimEnd.
        Assert.Equal("""ov_error,buildName=b\ 1,project=p,error_type=account_connect value=1i,message="bad \"x\"" """.TrimEnd(), _collector.Receive());
    }

    [Theory]
    [InlineData(true, "t")]
    [InlineData(59.5f, "59.5")]
    [InlineData(1e-5, "1E-05")]
    [InlineData((byte)7, "7i")]
    [InlineData(null, "\"\"")]
    [InlineData(DayOfWeek.Friday, "\"Friday\"")]
    [InlineData("a\\\nb", "\"a\\\\ b\"")]
    public void Fields_are_written_by_their_type(object? value, string expected) =>
        Assert.Equal("m f=" + expected, InfluxSyntax.Format(new Point("m", new Dictionary<string, object?> { ["f"] = value }, new Dictionary<string, string>())));

    [Fact]
    public void An_inactive_client_sends_nothing_and_a_collector_without_address_changes_nothing()
    {
        _client.Configure(Config());
        // The failed Configure throws but leaves the earlier sender working, so the next point
        // still arrives. 1.5 seconds are written as 1500.
        Assert.ThrowsAny<SocketException>(() => _client.Configure(new OvrinClientConfig().AddSender(new InfluxUdpSenderConfig().SetHost("no.such.host.invalid"))));
        _client.Point("still").Field("x", TimeSpan.FromSeconds(1.5)).Send();
        Assert.EndsWith(" x=1500", _collector.Receive());

        _client.Configure(Config().SetActive(false));
        _client.Point("silent").Field("x", 1).Send();
        Assert.False(_collector.HasMore);
    }

    private OvrinClientConfig Config() => new OvrinClientConfig().SetProject("p").AddTag("buildName", "b 1")
        .AddSender(new InfluxUdpSenderConfig().SetHost("127.0.0.1").SetPort(_collector.Port));
}
