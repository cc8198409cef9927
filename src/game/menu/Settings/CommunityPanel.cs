/*
 * Fills the community page of the settings with one button per configured link, and opens the
 * support and agreement pages. The social buttons are built from the link descriptors when the
 * panel is created, while the fixed buttons are bound by name. The agreement button goes through a
 * second dialog, which offers the two legal pages separately. Web pages are opened through
 * LinkService in both classes.
 */
namespace Noxel.Settings.UI;

/// <summary>Where players meet, get help, and read what they agreed to.</summary>
[UIController("pfCommunityPanel")]
public sealed class CommunityPanel : SceneComponent
{
    private const string SocialButtonPath = "UI/Button/pfSocialButton@embeded";
    private const string Postfix = "@embeded";

    [Inject] private LinkService _linkService = null!;
    [Inject] private DescriptorCollection<LinkDescriptor> _links = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private DialogManager _dialogManager = null!;
    [UIObjectBinding("Log")] private SceneObject _log = null!;
    [UITextBinding("Folder")] private TextBinding _folder = null!;
    [UIObjectBinding("SocialContainer")] private SceneObject _socialContainer = null!;

    [UICreated]
    private void Init()
    {
        // The log section appears only when there is a log folder; the empty text below merely
        // covers the null case.
        _log.Active = LogFile.Folder != null;
        _folder.Text = LogFile.Folder ?? "";
        _socialContainer.Active = _links.Size > 0;
        // The views have no controller of their own, so this callback does all the wiring for each
        // pair of view and link.
        _uiService.CreateCollectionWithoutController(SocialButtonPath, _links.Values, (view, link) =>
        {
            view!.Name = link.Param.Id;
            view.Transform.SetParent(_socialContainer.Transform, false);
            // The descriptor holds the bare path: "icons/a" becomes "icons/a@embeded" here.
            view.InChildren<IconElement>()!.Icon = link.Param.IconPath + Postfix;
            view.RequireComponent<Button>().OnClick.Add(() => _linkService.OpenLink(link.Param.HyperLink));
        }).Done();
    }

    [UIOnClick("pfTechSupportButton")]
    private void OnTechSupportButtonClick() => _linkService.OpenLink(Config.TechSupportLink);

    [UIOnClick("pfAgreementButton")]
    private void OnAgreementButtonClick() => _dialogManager.ShowModal<AgreementDialog>();
}

/// <summary>
/// Stays open after either link is clicked, so the player can read both pages; only the exit button
/// hides it.
/// </summary>
[UIController("UI/Dialog/Setting/pfAgreementDialog@embeded")]
public sealed class AgreementDialog : StandardDialog
{
    [Inject] private LinkService _linkService = null!;

    [UIOnClick("AgreementButton")]
    private void OnAgreementButtonClick() => _linkService.OpenLink(Config.AgreementLink);

    [UIOnClick("PoliticsButton")]
    private void OnPoliticsButtonClick() => _linkService.OpenLink(Config.PoliticsLink);

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => Hide();
}
