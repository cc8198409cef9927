using System.Globalization;

namespace Noxel;

/// <summary>
/// The values of the packaged configuration and, once it has arrived, those of the remote one.
/// Both are read anew at each start.
/// </summary>
public static class Config
{
    /// <summary>The address of a game server that is being developed on this machine.</summary>
    private const string DevelopmentServer = "http://localhost:9999";

    /// <summary>All desktop systems count as one.</summary>
    public static PlatformType PlatformType => PlatformType.WINDOWS;

    public static string Version { get; internal set; } = "";
    public static string BuildName { get; internal set; } = "";
    public static string ProjectName { get; internal set; } = "";
    public static bool Production { get; internal set; }
    public static bool WebConfig { get; internal set; }
    public static List<Lang> Languages { get; } = [];

    /// <summary>Proves to the game server that a device's account belongs to this installation. Never logged.</summary>
    public static string DeviceSecret { get; internal set; } = "";

    /// <summary>The key that calls of the game server are signed with. Never logged.</summary>
    public static string SignKey { get; internal set; } = "";
    public static string AndroidWebClientId { get; internal set; } = "";

    /// <summary>The address of the remote configuration, to which <see cref="TargetUrl"/> adds the query.</summary>
    public static string BaseUrl { get; internal set; } = "";
    public static string TargetUrl { get; internal set; } = "";

    /// <summary>The remote configuration; null before it has arrived.</summary>
    public static Configuration? Instance { get; internal set; }

    public static bool NeedUpdate => Remote.GetBoolean("needUpdate");
    public static string ApiUrl => Text("apiUrl", DevelopmentServer);
    public static bool ApiProtection => Remote.GetBoolean("apiProtection");
    public static ProtectionType ApiProtectionType => ProtectionTypeExtension.ValueOf(Remote.GetInt("apiProtectionType", 1));
    public static bool OvrinActive => Remote.GetBoolean("ovrinActive");
    public static string OvrinClientHost => Text("ovrinClientHost");
    public static int OvrinClientPort => Remote.GetInt("ovrinClientPort");
    public static string ActiveLoggerName => Text("activeLogger");
    public static string TechSupportLink => Text("techSupportLink");
    public static string AgreementLink => Text("agreementLink");
    public static string PoliticsLink => Text("politicsLink");
    public static string GooglePlayAppId => Text("googlePlayAppId");
    public static string AppStoreAppId => Text("appStoreAppId");
    public static string WindowsAppId => Text("windowsAppId");
    public static float ProbabilityPageAd => float.Parse(Text("probabilityPageAd", "0"), CultureInfo.InvariantCulture);
    public static bool SelectSckin => Remote.GetBoolean("selectSkin");
    public static int AutosaveTimeout => Remote.GetInt("autosaveTimeout");
    public static bool ShowLoginButton => Remote.GetBoolean("showLoginButton");

    /// <summary>Whether there is a store page where players can rate the game.</summary>
    public static bool AskForRating => Remote.GetBoolean("askForRating", true);
    public static bool FirstGameAutoStart => Remote.GetBoolean("firstGameAutoStart");

    /// <summary>Whether the game server imitates a social network, so that linking accounts can be tried out.</summary>
    public static bool DevNetwork => Instance?.GetBoolean("auth.devNetwork") ?? false;

    /// <summary>The account kinds that a player may link.</summary>
    public static IReadOnlyList<AccountType> ActiveAccountTypes { get; private set; } = [];

    public static AdConfig AdConfig => new(Remote.GetConfiguration("ad"));
    public static BillingConfig Billing => new(Remote.GetConfiguration("billing"));

    public static AnrMonitorSettings AnrMonitorSettings => new(
        Remote.GetInt("anr_sleep", 50), Remote.GetFloat("anr_timeout", 4), Remote.GetFloat("anr_timeout_critical", 6));

    public static LowFpsMonitorSettings LowFpsMonitorSettings => new(
        Remote.GetInt("lowFps_minFpsWarning", 10), Remote.GetInt("lowFps_delayToMeasure", 5), Remote.GetInt("lowFps_minFpsPeriod", 5),
        Text("lowFps_ignoredFpsDevices"));

    public static KochavaConfig KochavaConfig => KochavaConfig.FromConfiguration(Remote.GetConfiguration("kochava"));

    /// <summary>The remote "auth" section, with the values that only this installation knows.</summary>
    public static Configuration AuthConfiguration
    {
        get
        {
            var auth = Remote.GetConfiguration("auth") ?? throw new InvalidDataException("The remote configuration has no 'auth'");
            auth.SetValue("device", Section("secretKey", DeviceSecret));
            auth.SetValue("google", Section("webClientId", AndroidWebClientId));
            return auth;
        }
    }

    /// <summary>Which store sells the game's products for money.</summary>
    public sealed class BillingConfig(Configuration? section)
    {
        public string StoreType { get; } = section?.GetString("storeType") ?? "";
        public string WexEndpointUrl { get; } = section?.GetString("wexEndpointUrl") ?? "";
        public string ProjectName { get; } = section?.GetString("projectName") ?? "";
    }

    /// <summary>The address of the server that the game needs next: that of the remote configuration, then the game server's.</summary>
    internal static string ServerUrl => Instance == null ? BaseUrl : ApiUrl;

    private static Configuration Remote =>
        Instance ?? throw new InvalidOperationException("The remote configuration has not been loaded yet");

    public static void Init(Configuration configuration)
    {
        Instance = configuration;
        ActiveAccountTypes = configuration.GetConfiguration("auth") is { } auth ? ActiveAccounts.Read(auth) : [];
    }

    public static void AddLanguage(string languageCode) => Languages.Add(LangTypeExtensions.ValueOf(languageCode));

    private static Configuration Section(string key, string value)
    {
        var section = new Configuration();
        section.SetValue(key, value);
        return section;
    }

    private static string Text(string key, string none = "") => Remote.GetString(key) ?? none;
}
