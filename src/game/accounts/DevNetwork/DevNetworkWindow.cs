namespace Noxel.Auth.DevNetwork;

/// <summary>The sign-in window of the imitated network. It lies above everything, since the screen is locked while the game waits for the sign-in.</summary>
[UIController("UI/Debug/pfDevNetworkWindow@embeded")]
public sealed class DevNetworkWindow : SceneComponent
{
    [Inject] private UIService _uiService = null!;
    [UIObjectBinding("People")] private SceneObject _people = null!;
    private Action<DevNetworkPerson?> _onChosen = null!;

    [UICreated]
    private void Init(List<DevNetworkPerson> people, Action<DevNetworkPerson?> onChosen)
    {
        _onChosen = onChosen;
        _uiService.CreateCollectionWithoutController("UI/Debug/pfDevNetworkPerson@embeded", people, (view, item) =>
        {
            view!.Name = item.Param.Id;
            view.Transform.SetParent(_people.Transform, false);
            view.InChildren<UILabel>()!.StyledText = item.Param.Name;
            view.RequireComponent<Button>().OnClick.Add(() => Choose(item.Param));
        }).Done();
    }

    private void Choose(DevNetworkPerson? person)
    {
        Destroy(Object);
        _onChosen(person);
    }

    [UIOnClick("NobodyButton")]
    private void OnNobodyButtonClick() => Choose(null);
}
