/*
 * Turns the packaged XML text into the static values of Config, among them the address and query
 * that ConfigBootstrap later downloads from. StartLoading runs from start to end in one call: it
 * loads the text, copies the values, builds the query and then reports. A text that is missing or
 * can't be parsed leads to the error callback, with the reason in the log.
 */
namespace Noxel;

/// <summary>Reads the packaged configuration.</summary>
public sealed class LocalConfigBootstrap
{
    private const string LocalConfigPath = "Configs/LocalConfig";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LocalConfigBootstrap>();

    /// <summary>Fills in what no packaged file can hold, such as the address of a game server that the program has just started.</summary>
    public static Func<string, string> Complete { get; set; } = static text => text;

    /// <summary>Calls one of the two callbacks before it returns.</summary>
    public void StartLoading(Action completeCallback, Action errorCallback)
    {
        // Forgets the remote configuration of an earlier start.
        Config.Instance = null;
        // On failure the values of Config below keep what they held before; only the remote
        // configuration has been dropped.
        if (LoadLocalConfig() is not { } config)
        {
            errorCallback();
            return;
        }
        Config.BuildName = config.GetString("buildName") ?? "";
        Config.ProjectName = config.GetString("projectName") ?? "";
        Config.DeviceSecret = config.GetString("deviceSecret") ?? "";
        Config.SignKey = config.GetString("apiSignKey") ?? "";
        Config.Version = config.GetString("version") ?? "";
        LoggerConfigurator.AddParam("version", Config.Version);
        LoggerConfigurator.AddParam("buildName", Config.BuildName);
        Config.Production = config.GetBoolean("production");
        Config.WebConfig = config.GetBoolean("webXmlConfig");
        Config.AndroidWebClientId = config.GetString("androidWebClientId") ?? "";
        ParseLanguages(config);
        // Must follow the lines that set Production, Version and BuildName, because the query is
        // built from them. With version 1.2 and build name 1.2.7, production asks for version=1.2,
        // otherwise for version=1.2.7.
        Config.TargetUrl = GetTargetUrl(config);
        _logger.Trace($"Will load remote configuration at url '{Config.TargetUrl}'");
        // Without this address there is nothing to download from, so the exception goes to the
        // caller and neither callback runs.
        Config.BaseUrl = config.GetString("configUrl") ?? throw new InvalidDataException("The local configuration has no 'configUrl'");
        completeCallback();
    }

    private static Configuration? LoadLocalConfig()
    {
        if (Assets.Get<TextAsset>(LocalConfigPath) is not { } asset)
        {
            _logger.Error("Not found local config! Path=" + LocalConfigPath);
            return null;
        }
        try
        {
            _logger.Trace("Will load local configuration");
            var config = new Configuration();
            // Complete runs inside the try, so an exception from it also counts as a failed load.
            config.LoadXml(XmlUtils.Parse(Complete(asset.Text)));
            return config;
        }
        catch (Exception error)
        {
            _logger.Error("Load local config exception", error);
            return null;
        }
    }

    private static void ParseLanguages(Configuration config)
    {
        if (config.GetConfiguration("languages") is not { } languages) return;
        // The list is static and AddLanguage only appends, so a second start would double the
        // entries. Without a languages section the list is left as it was.
        Config.Languages.Clear();
        foreach (var language in languages.GetList("lang").OfType<Configuration>())
        {
            // Caught for each entry, so that one bad language is logged and left out while the
            // rest are still added.
            try
            {
                Config.AddLanguage(language.GetString("id") ?? "");
            }
            catch (Exception error)
            {
                _logger.Error("parse lang error", error);
            }
        }
    }

    /// <summary>The last value is different each time, so that no cache can answer.</summary>
    private static string GetTargetUrl(Configuration config) =>
        $"?profile=client&platform={config.GetString("platform")}" +
        $"&version={(Config.Production ? Config.Version : Config.BuildName)}&nocash={Clock.Now.Ticks}";
}
