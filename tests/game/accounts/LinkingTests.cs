/*
 * Plays the linking of accounts through the real dialogs, from the settings menu to the server and
 * back. The constructor starts a game run and waits for the menu; each test then clicks through
 * the helpers at the end and compares the label of the account button, the facade and the stored
 * token. Link and Choose handle the social network's window, while Answer and Ready handle the
 * game's dialogs. Failures are staged by naming a server call in the run's Outage. After OpenAgain
 * or a change of player, Start must run before the next click.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Accounts;

/// <summary>Links accounts by clicks, with a server that imitates the social network. There, Nora already plays this game, Vera doesn't yet.</summary>
public sealed class LinkingTests : IDisposable
{
    private const string Nora = "1001";
    private const string Vera = "1005";

    private readonly GameRun _run;
    /// <summary>
    /// Taken from the run's options, the only place where the folder is seen here, so that the log
    /// test can read the server's log files.
    /// </summary>
    private string _serverFolder = "";

    public LinkingTests()
    {
        _run = new GameRun(options =>
        {
            _serverFolder = options.DataFolder;
            return options with { DevAccounts = true };
        });
        Start();
    }

    private static IAuthFacade Facade => Get<IAuthFacade>();
    private static SelfInfo Me => Get<SelfInfo>();
    /// <summary>
    /// Works only while the settings dialog is open. The tests wait for this label to change as the
    /// sign that linking or unlinking is finished.
    /// </summary>
    private static string AccountText => Part<PlayerSettingsMenuDialog>("Facebook").InChildren<UILabel>()!.StyledText!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void An_account_is_linked_and_unlinked_and_linked_again()
    {
        OpenAccounts();
        Link(Vera);
        _run.WaitFor(() => AccountText == "Unlink Facebook");
        Assert.Equal([AccountType.DEVICE, AccountType.FACEBOOK], Facade.GetAccountList());
        Assert.True(Me.FacebookAttached);
        Assert.False(Scenes.FindFirst<MainMenuPanel>()!.Object.RequireChildRecursive("SaveProgressButton", true).Active);

        // The first answer is No and must leave the account linked; only Yes unlinks it.
        _run.Click("Facebook");
        Answer<ConfirmDialog>("NoButton");
        Assert.True(Facade.HasAccount(AccountType.FACEBOOK));
        _run.Click("Facebook");
        Answer<ConfirmDialog>("YesButton");
        _run.WaitFor(() => AccountText == "Link Facebook");
        Assert.Equal([AccountType.DEVICE], Facade.GetAccountList());

        // Unlinking has also signed the player out of the social network, which asks again who he is.
        Link(Vera);
        _run.WaitFor(() => AccountText == "Unlink Facebook");
    }

    [Fact]
    public void Closing_the_sign_in_or_the_choice_changes_nothing()
    {
        OpenAccounts();
        _run.Click("Facebook");
        Choose("NobodyButton");
        Answer<AlertDialog>("OkButton");
        Assert.Equal("Link Facebook", AccountText);
        Link(Nora);
        Answer<ChoiceAccountDialog>("CloseButton");
        // The label reads the same before and after, so it can't show that the attempt is over.
        // The end of the lock does.
        _run.WaitFor(() => !Get<OverlayManager>().HasLock());
        Assert.Equal(("Link Facebook", true), (AccountText, Get<DialogManager>().HasDialog<PlayerSettingsMenuDialog>()));
        Assert.Equal([AccountType.DEVICE], Facade.GetAccountList());

        // The social network has signed Nora out, so the player can be somebody else this time.
        _run.Click("Facebook");
        Choose(Vera);
        _run.WaitFor(() => AccountText == "Unlink Facebook");
    }

    [Fact]
    public void An_account_of_another_player_can_be_taken_over()
    {
        var me = Me.User!.Id;
        OpenAccounts();
        Link(Nora);
        Answer<ChoiceAccountDialog>("ConfirmButton");
        _run.WaitFor(() => AccountText == "Unlink Facebook");
        // Taking over moves only the account: the player keeps his id and his 50 buttons and
        // doesn't get Nora's 740.
        Assert.Equal((me, 50), (Me.User!.Id, Me.Money.Buttons));
        // A restart shows that the link is kept and not just held in memory.
        _run.OpenAgain();
        Start();
        Assert.Equal((me, true), (Me.User!.Id, Me.FacebookAttached));
    }

    [Fact]
    public void The_player_can_go_on_as_the_other_one_and_come_back()
    {
        var me = Me.User!.Id;
        OpenAccounts();
        // There is no way back to offer while the player is still the one of this device.
        Assert.False(Part<PlayerSettingsMenuDialog>("DeviceButton").Active);
        Link(Nora);
        Ready<ChoiceAccountDialog>();
        _run.Click(Part<ChoiceAccountDialog>("ChoiceAccountOtherPanel").RequireChildRecursive("ToggleApplyAccount"));
        // The social network doesn't ask again who the player is: he has just signed in there.
        _run.Click(Part<ChoiceAccountDialog>("ConfirmButton"));
        // The game starts anew as the other player, and in between there may be no user. So both
        // the start and the name are awaited.
        _run.WaitFor(() => GameRun.Started && Me.User is { Name: "Nora" });
        Start();
        Assert.Equal(740, Me.Money.Buttons);
        OpenAccounts();
        Assert.Equal("Signed in with Facebook", AccountText);
        // For a player who came in through the network, this button offers no unlinking.
        _run.Click("Facebook");
        Assert.False(Get<DialogManager>().HasDialog<ConfirmDialog>());

        _run.OpenAgain();
        Start();
        Assert.Equal("Nora", Me.User!.Name);

        // If the server doesn't answer, the player stays Nora.
        OpenAccounts();
        _run.Outage.At = "auth/authenticate";
        _run.Click("DeviceButton");
        Answer<ErrorDialog>("OkButton");
        // A failed change must keep the token too, or Nora couldn't sign in again.
        Assert.Equal(("Nora", true), (Me.User!.Name, Get<FbSocialTokenRepository>().Exists()));

        // He can go back to his own player even when accounts can no longer be linked.
        (_run.Outage.At, _run.Outage.Rewritten) = ("/config", text => text.Replace("showLoginButton=\"true\"", ""));
        _run.OpenAgain();
        Start();
        Assert.False(Config.ShowLoginButton);
        OpenAccounts();
        _run.Click("DeviceButton");
        _run.WaitFor(() => GameRun.Started && Me.User?.Id == me);
        Start();
        Assert.Equal([AccountType.DEVICE], Facade.GetAccountList());
        Assert.False(Get<FbSocialTokenRepository>().Exists());
    }

    /// <summary>
    /// Each case breaks one call on the way. Vera is free to link; Nora already has a player, so
    /// only she leads to user/get and auth/replace.
    /// </summary>
    [Theory]
    [InlineData("network/people", Vera)]
    [InlineData("network/me", Vera)]
    [InlineData("auth/attach", Vera)]
    [InlineData("user/get", Nora)]
    [InlineData("auth/replace", Nora)]
    [InlineData("user/me", Vera)]
    public void If_the_server_fails_while_an_account_is_linked_the_player_is_told_and_can_try_again(string call, string person)
    {
        OpenAccounts();
        _run.Outage.At = call;
        Link(person);
        // The game repeats these calls until the server answers.
        if (call is "auth/replace" or "user/me")
        {
            // The choice comes up before the failing call, so it has to be confirmed first. For
            // user/me no choice appears.
            if (person == Nora) Answer<ChoiceAccountDialog>("ConfirmButton");
            _run.Frames(500);
            // The lock stays while the game repeats the call. Once the outage ends, a repeat gets
            // through without another click.
            Assert.True(Get<OverlayManager>().HasLock());
            _run.Outage.At = null;
        }
        else
        {
            Answer<ErrorDialog>("OkButton");
            Assert.Equal("Link Facebook", AccountText);
            _run.Outage.At = null;
            // With Nora the first attempt failed before the choice appeared, so she is confirmed
            // only in this second one.
            Link(person);
            if (person == Nora) Answer<ChoiceAccountDialog>("ConfirmButton");
        }
        _run.WaitFor(() => AccountText == "Unlink Facebook");
        Assert.False(Get<OverlayManager>().HasLock());
        _run.Frames(50);

        _run.Outage.At = "auth/detach";
        _run.Click("Facebook");
        Answer<ConfirmDialog>("YesButton");
        Answer<ErrorDialog>("OkButton");
        // If unlinking fails, both the link and the token must remain.
        Assert.Equal(("Unlink Facebook", true), (AccountText, Get<FbSocialTokenRepository>().Exists()));
    }

    [Fact]
    public void Friends_are_shown_after_the_network_is_linked()
    {
        Get<TechSettingsService>().IncreasePlayCount();
        _run.OpenAgain();
        Start();
        _run.Click("RatingButton");
        Ready<RatingDialog>();
        _run.Click("TabFriends");
        Answer<ConfirmDialog>("NoButton");
        Assert.Equal("Link Facebook to see your friends here.", Text<RatingDialog>("EmptyLabel"));
        // Leaving the tab and coming back brings up the question again after a No.
        _run.Click("TabTopWorld");
        _run.Frames(50);
        _run.Click("TabFriends");
        Answer<ConfirmDialog>("YesButton");
        Choose(Vera);
        // A player without a name gets a proposal.
        Ready<AccountNameDialog>();
        Assert.Equal("Vera Stone", Part<AccountNameDialog>("UsernameInput").Get<InputField>()!.Text);
        Answer<AccountNameDialog>("SafeButton");
        _run.WaitFor(() => Part<RatingDialog>("RatingList").AllInChildren<RatingPanel>().Count == 3);
        Assert.False(Get<OverlayManager>().HasLock());

        // The player is still signed in to the social network after a restart.
        _run.OpenAgain();
        Start();
        RatingDto? top = null;
        // Asks the service directly, without a dialog that could offer a new sign-in.
        Get<RatingNetService>().LoadRatingTop(RatingTopType.FRIENDS, LevelDifficulty.NORMAL).Done(answer => top = answer);
        _run.WaitFor(() => top is { GeneralRating.Count: 3 });
    }

    [Fact]
    public void If_the_proposed_name_is_refused_the_dialog_says_why()
    {
        var done = false;
        Get<AttachFacebookService>().AttachFacebook().Done(() => done = true);
        Choose("1006");
        Ready<AccountNameDialog>();
        // The reason is already shown when the dialog opens, before anything is typed.
        Assert.Equal("A name has 3 to 16 characters.", Text<AccountNameDialog>("ErrorDescriptionText"));
        // Three characters are the shortest name allowed. The promise ends only after the name is
        // accepted.
        Part<AccountNameDialog>("UsernameInput").Get<InputField>()!.Text = "Max";
        _run.Frames(50);
        Answer<AccountNameDialog>("SafeButton");
        _run.WaitFor(() => done);
        Assert.Equal("Max", Me.User!.Name);
        Assert.False(Get<OverlayManager>().HasLock());
    }

    [Fact]
    public void Players_are_advised_once_a_day_until_they_have_linked_an_account()
    {
        Get<NavigationService>().ShowRating(LevelDifficulty.NORMAL, showAd: false, showAccountAdvice: true);
        Answer<RatingDialog>("CloseButton");
        Answer<ConfirmDialog>("YesButton");
        Ready<PlayerSettingsMenuDialog>();
        // The dialog opens at the accounts, not at its general settings.
        Assert.False(Part<PlayerSettingsMenuDialog>("pfSettingPanel").Active);
        Assert.Equal("Link Facebook", AccountText);
        Answer<PlayerSettingsMenuDialog>("BackButton");
        // The advice just shown has used up this day's share.
        Assert.False(Get<AdviceService>().CanShowAdvice());

        // The menu still shows its notification although the day's advice is used up.
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: true).Done();
        _run.WaitFor(() => Get<NotificationManager>().HasNotification<SaveProgressNotificationPanel>());
        OpenAccounts();
        Link(Vera);
        _run.WaitFor(() => AccountText == "Unlink Facebook");
        Assert.False(Get<AttachAccountService>().CanShowAccountAdvice());
    }

    [Fact]
    public void Nothing_secret_is_logged()
    {
        using var log = new LogCapture();
        OpenAccounts();
        Link(Nora);
        Answer<ChoiceAccountDialog>("ConfirmButton");
        _run.WaitFor(() => AccountText == "Unlink Facebook");
        // Collected while the account is linked, because unlinking signs the player out of the
        // network.
        var secrets = new List<string> { Get<FbSocialTokenRepository>().Require().Token, Facade.GetAuthUser()!.Password, DeviceFacts.Id, _run.Server.Secrets.DeviceSecret };
        _run.Click("Facebook");
        Answer<ConfirmDialog>("YesButton");
        _run.WaitFor(() => AccountText == "Link Facebook");
        _run.Outage.At = "auth/attach";
        Link(Vera);
        // The second sign-in has its own token, read before the error dialog is answered.
        secrets.Add(Get<FbSocialTokenRepository>().Require().Token);
        Answer<ErrorDialog>("OkButton");

        var seen = string.Join('\n', log.Events.Select(line => $"{line.FormattedMessage} {line.Exception} {string.Join(' ', line.Properties.Values)}"))
            + _run.Log + string.Concat(Directory.GetFiles(_serverFolder, "*.log").Select(File.ReadAllText));
        // These two prove that the calls were logged at all; with an empty log the check for
        // secrets would pass without meaning.
        Assert.Contains("network/login", seen);
        Assert.Contains("auth/replace", seen);
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, seen));
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>
    /// Finds inactive objects too, which the checks of Active rely on. The dialog must be open.
    /// </summary>
    private static SceneObject Part<T>(string name) where T : SceneComponent => Get<DialogManager>().GetDialog<T>()!.Object.RequireChildRecursive(name, true);

    private static string? Text<T>(string name) where T : SceneComponent => Part<T>(name).Get<UILabel>()!.StyledText;

    private void Start()
    {
        _run.WaitForMenu();
    }

    private void OpenAccounts()
    {
        _run.Click("SettingButton");
        Ready<PlayerSettingsMenuDialog>();
        _run.Click("Account");
    }

    private void Link(string person)
    {
        _run.Click("Facebook");
        // The social network asks who the player is only if he is not signed in there.
        _run.WaitFor(() => Scenes.Find(person) != null || Get<DialogManager>().HasDialog<ErrorDialog>() || Get<DialogManager>().HasDialog<ChoiceAccountDialog>() || AccountText != "Link Facebook");
        if (Scenes.Find(person) != null) Choose(person);
    }

    /// <summary>Clicks a button in the social network's window.</summary>
    private void Choose(string name)
    {
        _run.WaitFor(() => Scenes.Find(name) != null);
        _run.Frames(3);
        _run.Click(name);
    }

    /// <summary>
    /// Fits only buttons that close their dialog, as it waits until the dialog is gone. The button
    /// is sought inside that dialog, since others use the same names.
    /// </summary>
    private void Answer<T>(string button) where T : SceneComponent
    {
        Ready<T>();
        _run.Click(Part<T>(button));
        _run.WaitFor(() => !Get<DialogManager>().HasDialog<T>());
        _run.Frames(3);
    }

    private void Ready<T>()
    {
        // A dialog can be open and still not take clicks, so the input fog and the overlay lock
        // must be gone as well. While a failing call is being repeated, the lock stays and this
        // wait can't end.
        _run.WaitFor(() => Get<DialogManager>().IsDialogReady(typeof(T)) && Scenes.Find("InputLockFog") is null && !Get<OverlayManager>().HasLock());
        _run.Frames(50);
    }
}
