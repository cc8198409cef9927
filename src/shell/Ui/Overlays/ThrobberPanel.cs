/*
 * Takes all its behaviour from WaitPanel and adds only a controller name.
 */
namespace Noxel.Core.UI.Overlay.Panel;

[UIController("ThrobberPanel")]
public sealed class ThrobberPanel : WaitPanel;
