using System.Globalization;

namespace Ad.Model;

/// <summary>The "ad" section of the remote configuration.</summary>
public sealed class AdConfig
{
    private readonly Configuration _root;

    public AdConfig(Configuration? root)
    {
        ArgumentNullException.ThrowIfNull(root);
        _root = root;
    }

    public AdProviderType AdProviderType
    {
        get
        {
            var type = Enum.Parse<AdProviderType>(_root.GetString("type") ?? nameof(AdProviderType.FAKE), ignoreCase: true);
            return type == AdProviderType.ADMOB && IsAdMobDisabled ? AdProviderType.NONE : type;
        }
    }

    public bool Fake => AdProviderType == AdProviderType.FAKE;

    /// <summary>The game's name in the ids that the server gets for views of adverts.</summary>
    public string? ProjectId => _root.GetString("projectId");

    /// <summary>English names of languages, such as "Russian" and "ChineseSimplified".</summary>
    public string[] DisabledAdMobLangs => (_root.GetString("disabledAdMobLangs") ?? "").Split(',', StringSplitOptions.TrimEntries);

    public bool IsAdMobDisabled => DisabledAdMobLangs.Contains(DeviceLanguage(), StringComparer.InvariantCultureIgnoreCase);

    public FakeConfig GetFakeConfig() => new(_root.GetConfiguration("fake"));

    public CleverConfig GetCleverConfig() =>
        new(_root.GetConfiguration("clever") ?? throw new NullReferenceException("No clever configuration found in config"));

    private static string DeviceLanguage()
    {
        var language = CultureInfo.CurrentUICulture;
        while (!language.IsNeutralCulture && language.Parent != CultureInfo.InvariantCulture) language = language.Parent;
        return string.Concat(language.EnglishName.Where(char.IsLetter));
    }
}
