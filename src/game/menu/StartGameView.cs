/*
 * Asks the screen's loader for the main menu panel and keeps it; the property is null until then.
 */
namespace Noxel.Menu.UI;

[UIController("pfStartGameView")]
public sealed class StartGameView : ExpandedView
{
    public MainMenuPanel? MainMenuPanel { get; private set; }

    public void Load(UIScreenPanelLoader loader) => loader.Add<MainMenuPanel>(panel => MainMenuPanel = panel);
}
