/*
 * Feeds configuration texts to the game and checks the values that come out in the static Config.
 * The local configuration is read by LocalConfigBootstrap, whose Complete hook lets a test put its
 * own text in place of the file's; it decides the request address, languages and build names. The
 * remote one goes through Init without any request. Config and the hook are static, so what one
 * test sets would remain for the next.
 */
using Framework.Tests;

namespace Noxel.Tests.Shell;

public class ConfigTests : HostFixture
{
    protected override string ContentFolder => "content";

    /// <summary>
    /// A production build gives its version in the request, 16.0 here, and any other build gives
    /// its buildName, dev-17.
    /// </summary>
    [Theory]
    [InlineData(true, "16.0")]
    [InlineData(false, "dev-17")]
    public void The_request_for_the_remote_configuration_names_platform_and_version(bool production, string version)
    {
        LocalConfigBootstrap.Complete = _ => $"""
            <config configUrl="http://localhost/config" platform="android" version="16.0" buildName="dev-17" production="{(production ? "true" : "false")}">
              <languages><lang id="ru"/><lang id="xx"/><lang id="en"/></languages>
            </config>
            """;
        var loaded = false;
        new LocalConfigBootstrap().StartLoading(() => loaded = true, () => Assert.Fail("It could not be read"));
        // Checked right after the call, so StartLoading must have called back before it returned.
        Assert.True(loaded);
        Assert.Matches($@"^\?profile=client&platform=android&version={version}&nocash=\d+$", Config.TargetUrl);
        // The unknown language xx is skipped with one line in the log, and the others keep their
        // order.
        Assert.Equal([Lang.RU, Lang.EN], Config.Languages);
        Assert.Single(LogLines.Texts, line => line.Contains("parse lang error"));
    }

    [Fact]
    public void Log_records_for_the_collector_say_which_build_wrote_them()
    {
        // The listener comes first because the logger's settings need its port.
        using var collector = new UdpListener();
        LocalConfigBootstrap.Complete = _ => """<config configUrl="http://localhost/config" version="16.0" buildName="dev-17"/>""";
        // The version and build name in each record come from this local configuration, so it is
        // loaded before anything is logged.
        new LocalConfigBootstrap().StartLoading(() => { }, () => Assert.Fail("It could not be read"));
        LoggerSettings.Apply(XmlUtils.Parse($"""
            <config activeLogger="framework"><nlog>
              <targets><target name="collector" type="LogCollector" port="{collector.Port}"/></targets>
              <rules><logger name="*" minlevel="Info" writeTo="collector"/></rules>
            </nlog></config>
            """));
        Engine.Log.Error("broken");
        Assert.Contains("""
            "version":"16.0","buildName":"dev-17"
            """, collector.Receive());
    }

    [Fact]
    public void The_remote_configuration_may_leave_out_most()
    {
        // An empty element must load without failing and leave every value checked below at its
        // default.
        Init("<config/>");
        Assert.Equal((false, "http://localhost:9999", ProtectionType.SIMPLE, 0f), (Config.NeedUpdate, Config.ApiUrl, Config.ApiProtectionType, Config.ProbabilityPageAd));
        Assert.False(Config.KochavaConfig.Active);
        Assert.Empty(Config.ActiveAccountTypes);

        Init("""
            <config probabilityPageAd="0.25"><auth><activeAccounts>
              <account name="google" active="true"/><account name="facebook" active="false"/><account name="newer" active="true"/>
            </activeAccounts></auth></config>
            """);
        Assert.Equal(0.25f, Config.ProbabilityPageAd);
        // Facebook is left out as inactive, and "newer" because its name is unknown; an unknown
        // account must not make loading fail.
        Assert.Equal([AccountType.GOOGLE], Config.ActiveAccountTypes);
    }

    public override void Dispose()
    {
        // Puts back the hook that returns the text unchanged, or later tests would read this
        // test's configuration.
        LocalConfigBootstrap.Complete = static text => text;
        base.Dispose();
    }

    private static void Init(string text)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse(text));
        Config.Init(configuration);
    }
}
