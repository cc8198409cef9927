/*
 * Shows one leaderboard at a time, chosen by a difficulty tab and a filter tab. Init builds the
 * difficulty tabs, and the first load starts only when they are done; after that a change of tab
 * goes through LoadRating. LoadRating may ask a question first, Load clears the list and requests
 * the data under a screen lock, and Render builds the rows. The dialog may be gone before an
 * answer arrives, so Render and the error handler check Alive before they touch the view.
 */
namespace Noxel.Rating;

/// <summary>The leaderboards: for each difficulty the best results of the world, of the player's country and of his friends.</summary>
[UIController("UI/Rating/pfPlayerRatingDialog@embeded")]
public sealed class RatingDialog : StandardDialog
{
    /// <summary>The height of a row, as in its template.</summary>
    private const int RowSize = 66;

    /// <summary>
    /// Keyed by the names of the tab objects in the view: a filter tab whose name is missing here
    /// makes OnFilterTab throw.
    /// </summary>
    private static readonly Dictionary<string, RatingTopType> _topTypes = new()
    {
        ["TabTopWorld"] = RatingTopType.WORLD,
        ["TabTopCountry"] = RatingTopType.COUNTRY,
        ["TabFriends"] = RatingTopType.FRIENDS,
    };

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<RatingDialog>();

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private RatingNetService _ratingNetService = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private GameDescriptor _gameDescriptor = null!;
    [Inject] private FeatureManager _featureManager = null!;
    [UIComponentBinding("RatingTabContainer")] private TabGroup _difficulties = null!;
    [UIComponentBinding("RatingList")] private RectTransform _list = null!;
    [UIObjectBinding("WaitLabel")] private SceneObject _waitLabel = null!;
    [UIObjectBinding("SelfRatingContainer")] private SceneObject _selfContainer = null!;
    [UIObjectBinding("SelfRatingBackground")] private SceneObject _selfBackground = null!;
    [UIObjectBinding("TabFriends")] private SceneObject _friendsTab = null!;
    [UITextBinding("EmptyLabel")] private TextBinding _emptyLabel = null!;
    private Action? _onExit;
    private LevelDifficulty _difficulty;
    private RatingTopType _topType = RatingTopType.WORLD;

    /// <summary>Before all difficulties have their tabs, a chosen tab is only remembered and loads nothing.</summary>
    private bool _inited;

    [UICreated]
    private void Init(LevelDifficulty difficulty, Action? onExit)
    {
        (_difficulty, _onExit) = (difficulty, onExit);
        _emptyLabel.Text = "";
        _selfBackground.Active = false;
        _friendsTab.Active = _featureManager.Check(GameFeature.TOP_FRIENDS);
        // There is no leaderboard for practice games.
        var levels = _gameDescriptor.Levels.Where(level => level.LevelDifficulty != LevelDifficulty.PRACTICE);
        // The tab of the difficulty given to Init is selected as it is added. OnDifficultyTab has
        // nothing to do for it, because _difficulty already has that value.
        _uiService.Create(UiCollectionModel.Create<RatingTabPanel>(levels).Container(_difficulties)
            .LoadItemCallback<RatingTabPanel>(tab => _difficulties.AddTab(tab.Object, tab.LevelDifficulty == difficulty))).Done(() =>
        {
            _inited = true;
            // Works from the fields, not from Init's arguments, so a tab chosen while the others
            // were still being created counts.
            LoadRating();
        });
    }

    [UIOnTab("RatingTabContainer")]
    private void OnDifficultyTab(TabElement tab)
    {
        var chosen = tab.Object.Get<RatingTabPanel>()!.LevelDifficulty;
        if (chosen == _difficulty) return;
        _difficulty = chosen;
        if (_inited) LoadRating();
    }

    [UIOnTab("FilterTabContainer")]
    private void OnFilterTab(TabElement tab)
    {
        var chosen = _topTypes[tab.Object.Name];
        if (chosen == _topType) return;
        _topType = chosen;
        if (_inited) LoadRating();
    }

    /// <summary>Only the linked social network knows the player's friends. Without one he is asked first whether to link it.</summary>
    private void LoadRating()
    {
        if (_topType != RatingTopType.FRIENDS || _selfInfo.FacebookAttached)
        {
            Load();
            return;
        }
        _dialogService.Confirm("#warnTitle", "#ratingViewError", answer =>
        {
            if (answer == ConfirmDialog.ConfirmResult.YES)
            {
                Load();
                return;
            }
            // The filter already stands on FRIENDS, so the rows of the previous leaderboard must
            // go.
            ClearRows();
            ShowEmpty();
        });
    }

    private void ClearRows()
    {
        Clear(_list.Object);
        Clear(_selfContainer);
        _selfBackground.Active = false;
    }

    private void Load()
    {
        ClearRows();
        _emptyLabel.Text = "";
        _waitLabel.Active = true;
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        // The lock lasts until Render's promise settles, thus until the rows of the list exist.
        // Both outcomes unlock, and the error handler does so before it checks Alive, or a closed
        // dialog would leave the screen locked.
        _ratingNetService.LoadRatingTop(_topType, _difficulty).Then(Render).Done(() => _overlayManager.UnlockScreen(), error =>
        {
            _overlayManager.UnlockScreen();
            if (error is AdapterException { Cancelled: true }) _logger.Info("login from RatingDialog to FaceBook is Cannceled", error);
            if (!Alive) return;
            ShowEmpty();
            _errorService.HandleError(error);
        });
    }

    private static void Clear(SceneObject container)
    {
        // Loops over a copy, since Destroy may change the children.
        foreach (var row in container.Children.ToArray()) Destroy(row);
    }

    private void ShowEmpty()
    {
        _waitLabel.Active = false;
        // The last text is for friends while no network is linked.
        _emptyLabel.Text = _topType != RatingTopType.FRIENDS ? "#dlgRating_lblEmptyAll"
            : _selfInfo.FacebookAttached ? "#dlgRating_lblEmptyFriend" : "#dlgRating_lblUnknownFriend";
    }

    private IPromise Render(RatingDto? rating)
    {
        if (!Alive) return Promise.Resolved();
        // Matches a missing leaderboard and one with an empty list alike.
        if (rating is not { GeneralRating.Count: > 0 })
        {
            ShowEmpty();
            return Promise.Resolved();
        }
        _waitLabel.Active = false;
        // The player's row appears apart only if the list doesn't contain him; otherwise
        // ScrollToSelf moves the list to his row.
        if (rating.SelfRating is { } self && !rating.HasSelfInTop())
        {
            _selfBackground.Active = true;
            _uiService.Create<RatingPanel>(UiModel.Create<RatingPanel>(self).Container(_selfContainer)).Done();
        }
        return _uiService.Create(UiCollectionModel.Create<RatingPanel>(rating.GeneralRating).Container(_list.Object)).Then(() => ScrollToSelf(rating));
    }

    private void ScrollToSelf(RatingDto rating)
    {
        if (!rating.HasSelfInTop()) return;
        // This is the index in the list, not the Place of the row. It can't be -1, because
        // HasSelfInTop has just found the same id. At index 3 the list moves to 3 * 66 = 198.
        var place = rating.GeneralRating.FindIndex(row => row.UserId == rating.SelfRating!.UserId);
        _list.AnchoredPosition = new Vector2(_list.AnchoredPosition.X, place * RowSize);
    }

    [UIOnClick("CloseButton")]
    private void OnExitClick()
    {
        Hide();
        _onExit?.Invoke();
    }
}
