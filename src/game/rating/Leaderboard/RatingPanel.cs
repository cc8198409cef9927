/*
 * Fills the two kinds of item that the leaderboard dialog creates: a tab for a difficulty and a
 * row for a player's result. Each gets its data in Init, when its view is created. A row sets its
 * texts at once, while the flag is loaded separately and appears when it has arrived.
 */
using System.Globalization;

namespace Noxel.Rating;

/// <summary>The tab of one difficulty.</summary>
[UIController("UI/Rating/Tab/pfTabLevelDifficulty@embeded")]
public sealed class RatingTabPanel : SceneComponent
{
    [UITextBinding("TextNormal")] private TextBinding _title = null!;

    /// <summary>
    /// RatingDialog reads this to select the first tab and to learn which difficulty was chosen.
    /// </summary>
    public LevelDifficulty LevelDifficulty { get; private set; }

    [UICreated]
    private void Init(LevelDescriptor levelDescriptor)
    {
        LevelDifficulty = levelDescriptor.LevelDifficulty;
        Object.Name = LevelDifficulty.GetName();
        _title.Text = L10nHelper.GetLevelTitle(LevelDifficulty);
    }
}

/// <summary>One player's best result.</summary>
[UIController("UI/Rating/Panel/pfRatingPanel@embeded")]
public sealed class RatingPanel : SceneComponent
{
    private const string IconPathPattern = "Textures/UiTexture/Icons/Flags/txCountry{0}@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<RatingPanel>();

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private ResourceService _resourceService = null!;
    [UITextBinding("Place")] private TextBinding _place = null!;
    [UITextBinding("Name")] private TextBinding _name = null!;
    [UITextBinding("Day")] private TextBinding _days = null!;
    [UITextBinding("Time")] private TextBinding _time = null!;
    [UITextBinding("Score")] private TextBinding _score = null!;
    [UIComponentBinding("Country")] private Image _country = null!;
    [UIObjectBinding("SelfBg")] private SceneObject _selfBackground = null!;

    public int UserId { get; private set; }

    [UICreated]
    private void Init(RatingPlaceDto place)
    {
        UserId = place.UserId;
        _place.Text = place.Place.ToString();
        _name.Text = place.PlayerName ?? "";
        _days.Text = place.GameDays.ToString();
        _time.Text = TimeUtils.ConvertToTimerFormat(place.GameTime);
        _score.Text = place.Rating.ToString();
        // Without a loaded user the id is compared with null, and the row isn't marked.
        _selfBackground.Active = UserId == _selfInfo.User?.Id;
        // Hidden until ShowFlag has a sprite, so a row without a country, or with one whose icon
        // can't be loaded, shows no flag.
        _country.Object.Active = false;
        if (!string.IsNullOrEmpty(place.Country)) ShowFlag(place.Country);
    }

    private void ShowFlag(string country) => _resourceService.LoadSprite(string.Format(CultureInfo.InvariantCulture, IconPathPattern, country)).Done(
        flag =>
        {
            // The row may be destroyed while the sprite loads, for example when another tab is
            // chosen.
            if (!Alive) return;
            _country.Sprite = flag;
            _country.Object.Active = true;
        },
        _ => _logger.Warn("Can't find icon for country " + country));
}
