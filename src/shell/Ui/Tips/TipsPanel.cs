/*
 * Picks a new tip in OnUpdate when the time of the current one is over; each tip brings its own
 * duration.
 */
namespace Noxel.Core.UI.Tips;

/// <summary>Shows one random tip after the other.</summary>
[UIController("UI/Tip/pfTipsPanel@embeded")]
public sealed class TipsPanel : SceneComponent
{
    private const string Placeholder = "#";

    [Inject] private DescriptorCollection<TipsDescriptor> _tipCollection = null!;
    [UITextBinding("TipUiLabel")] private TextBinding _tipsLabel = null!;
    private float _endShowTimeCurrentTip;

    protected override void OnUpdate()
    {
        // The end time starts at 0, so the first tip needs no delay. An empty collection is simply
        // checked again next frame.
        if (_endShowTimeCurrentTip > Clock.Time || _tipCollection.Size == 0) return;
        var tip = _tipCollection.Values[Rng.Below(_tipCollection.Size)];
        _endShowTimeCurrentTip = Clock.Time + tip.Time;
        _tipsLabel.Text = Placeholder + tip.Id;
    }
}
