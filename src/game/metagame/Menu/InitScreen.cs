using Engine;
using ZelkUI.Binding.Attributes;

namespace Noxel.Menu.UI;

/// <summary>An empty screen behind the preloader, on which dialogs can open while the game starts.</summary>
[UIController("InitScreen")]
public sealed class InitScreen : SceneComponent;
