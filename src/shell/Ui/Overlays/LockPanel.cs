/*
 * Adds no behaviour to WaitPanel; LockOverlay shows its message here.
 */
namespace Noxel.Core.UI.Overlay.Panel;

[UIController("LockPanel")]
public sealed class LockPanel : WaitPanel;
