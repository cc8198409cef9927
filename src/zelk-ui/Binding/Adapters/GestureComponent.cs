namespace ZelkUI.Binding.Component;

/// <summary>Listens to the gestures of the whole screen and picks out those of its own object.</summary>
public abstract class GestureComponent : SceneComponent
{
    [Inject] protected IGestureService _gestureService = null!;

    protected override void OnCreated() => this.Inject();
}
