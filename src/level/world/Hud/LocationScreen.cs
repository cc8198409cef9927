/*
 * Waits for the world to be created, then starts the game music, sets up the crosshair and has the
 * menu managers load the right, bottom and left panels. The screen's own top, bottom and middle
 * panels are added only when the left panel reports that it is done.
 */
namespace Noxel.Location;

/// <summary>The screen of a level. Once the house is built, the screen shows the panels of the game in front of it.</summary>
[UIController("UI/Screen/pfLocationScreen@embeded")]
public sealed class LocationScreen : SceneComponent
{
    private readonly Listening _listening = new();
    [Inject] private RightMenuManager _rightMenuManager = null!;
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    [Inject] private BottomtMenuManager _bottomtMenuManager = null!;
    [Inject] private CrossChairManager _crossChairManager = null!;
    [Inject] private MusicService _musicService = null!;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init() => _listening.To<WorldEvent>(Object.GetOrCreateComponent<GameEventDispatcher>(), WorldEvent.CREATED, OnWorldCreated);

    private void OnWorldCreated(WorldEvent evt)
    {
        // Ends listening first, so that a repeated event can't load the panels a second time.
        _listening.End();
        _musicService.PlayMusic(MusicPrefabs.GAME_THEME);
        _rightMenuManager.LoadRightPanel();
        _bottomtMenuManager.LoadBottomPanel();
        _leftMenuManager.LoadLeftPanel().Done(AddUIScreenLoader);
        _crossChairManager.Init();
    }

    private void AddUIScreenLoader()
    {
        // The left panel may finish after this screen was destroyed; then there is no object left
        // to add panels to.
        if (!Alive) return;
        Object.Add<UIScreenPanelLoader>()
            .Add<TopPanel>(null)
            .Add<BottomPanel>(null)
            .Add<MiddlePanel>(null)
            .Load(null);
    }
}

[UIController("UI/Panel/Location/pfTopPanel@embeded")]
public sealed class TopPanel : SceneComponent;
