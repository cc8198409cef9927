/*
 * Shows a stand-alone purchase dialog and resolves to true for buying or false for cancelling.
 * Each call to Ask loads the prefab and creates its own dialog and promise, which a button click
 * settles.
 */
namespace Noxel.Purchase;

public sealed class FakeStoreDialog : IFakeStoreDialog
{
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private UIService _uiService = null!;

    public IPromise<bool> Ask(ProductMetadata offer) => _resourceService.LoadPrefab("UI/Store/UIFakeStoreCanvas@embeded").Then(template =>
    {
        var answer = new Promise<bool>();
        var dialog = template.Create();
        _uiService.InitUI(dialog);
        dialog.Name = IFakeStoreDialog.CanvasName;
        Write("Title", offer.Title);
        Write("Message", offer.Description);
        Write("Price", offer.PriceText);
        On("BuyButton", true);
        On("CancelButton", false);
        return answer;

        // Finds the part by name at any depth, so renaming it in the prefab breaks this lookup.
        void Write(string part, string text) => dialog.RequireChildRecursive(part).RequireComponent<TextGraphic>().Text = text;

        void On(string button, bool wanted) => dialog.RequireChildRecursive(button).RequireComponent<Button>().OnClick.Add(() =>
        {
            // Removes the dialog before the answer goes out to whoever waits for it.
            EngineObject.Destroy(dialog);
            answer.Resolve(wanted);
        });
    });
}
