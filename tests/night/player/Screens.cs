namespace Noxel.Night;

/// <summary>Leads the player through all that surrounds a game: the menu, the choice of a level, and the ends.</summary>
public sealed class Screens(Body body, Random chance, Action<string> show)
{
    private const float Patience = 120, Usual = 10;

    /// <summary>Share of the games after which the player spends what he has won.</summary>
    private const float Spends = 0.5f;

    private int _mornings, _seen;

    public FinishReason? Finished { get; private set; }

    private static DialogManager Dialogs => AppContext.Resolve<DialogManager>();
    private static bool IsFree => AppContext.Resolve<NoxelWorld>().Player is { IsMovementLocked: false, IsRotationLocked: false };
    private static bool IsChoosing => Dialogs.IsDialogReady(typeof(StartGameDialog)) && Scenes.Find("InputLockFog") is null;

    public async Task Begin(LevelDifficulty difficulty)
    {
        await Arrive();
        await Click("StartButtonOptions");
        await Come("the way into a game", () => IsChoosing || Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        if (!IsChoosing)
        {
            await LeaveFirstEvening();
            await Click("StartButtonOptions");
            await Come("the levels", () => IsChoosing);
        }
        await Click(difficulty.ToString());
        await body.Wait(1);
        show("level");
        (_mornings, _seen, Finished) = (0, 0, null);
        // The menu behind the dialog has a button of that name, too.
        await body.Click(Dialogs.GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions"));
        await Come("the house", () => Scenes.FindFirst<IterationPanel>() != null);
        show("day");
    }

    public async Task Continue()
    {
        await Arrive();
        await Click("StartButtonContinue");
    }

    /// <summary>Joins a game that was begun without these screens.</summary>
    public async Task Join()
    {
        Listen();
        await Come("the morning", () => IsFree);
        _seen = _mornings;
    }

    /// <returns>False when no morning comes any more.</returns>
    public async Task<bool> WaitForMorning()
    {
        // In the very first game the morning is announced before the opening scene, and the player can't move until that has ended.
        await Come("the morning", () => (_mornings > _seen && IsFree) || Finished != null || Dialogs.HasDialog<BuyLifeDialog>());
        _seen = _mornings;
        if (!Dialogs.HasDialog<BuyLifeDialog>()) return Finished == null;
        await body.Wait(1);
        show("buy-life");
        await Click("ExitButton");
        return false;
    }

    public async Task Leave()
    {
        await Come("the end", () => Dialogs.HasDialog<WinDialog>() || Dialogs.HasDialog<LoseDialog>() || Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        for (var picture = 0; Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true }; picture++)
        {
            show("end");
            await body.Wait(2);
            if (picture == 4) await Click("SkipCutsceneButton");
        }
        await Come("the result", () => Dialogs.IsDialogReady(typeof(WinDialog)) || Dialogs.IsDialogReady(typeof(LoseDialog)));
        await body.Wait(2);
        show("result");
        await Click("ExitButton");
        // Dialogs may ask for a rating, or for the player's name.
        while (!await body.Until(() => Scenes.FindFirst<MainMenuPanel>() != null, 3))
            if (Dialogs.HasAnyDialog()) await body.Strike(Key.Escape);
        await body.Wait(3);
        show("menu-again");
        if (chance.NextSingle() < Spends) await GoShopping();
    }

    private async Task GoShopping()
    {
        await body.CloseDialogs();
        await Click("ShopButton");
        await Come("the shop", () => Dialogs.IsDialogReady(typeof(ShopDialog)));
        await body.Wait(1);
        show("shop");
        var money = AppContext.Resolve<MoneyService>();
        var affordable = Scenes.FindAll<PriceButton>().Where(button => button.Object.ActiveInScene && money.HasMoney(int.Parse(button.Price.Text))).ToList();
        if (affordable.Count > 0) await body.Click(affordable[chance.Next(affordable.Count)].Object);
        await body.Wait(3);
        show("bought");
        await body.CloseDialogs();
    }

    private async Task Arrive()
    {
        await Come("the menu", () => Scenes.FindFirst<MainMenuPanel>() != null);
        Listen();
        await body.Wait(3);
        show("menu");
        await body.CloseDialogs();
    }

    /// <summary>Notes each morning and the end of the game.</summary>
    private void Listen()
    {
        AppContext.Resolve<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
        AppContext.Resolve<SessionService>().AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, evt => Finished = evt.FinishReason);
    }

    /// <summary>The very first game begins without the choice of a level, and with a tutorial. The player leaves it.</summary>
    private async Task LeaveFirstEvening()
    {
        await body.Wait(6);
        show("first-scene");
        await Click("SkipCutsceneButton");
        await body.Wait(8);
        show("first-evening");
        while (!Dialogs.IsDialogReady(typeof(PlayerSettingsGameDialog)))
        {
            await body.Strike(Key.Escape);
            await body.Wait(2);
        }
        show("pause");
        // Nothing is saved yet, so no dialog asks for confirmation.
        await Click("pfExitButton");
        await Come("the menu", () => Scenes.FindFirst<MainMenuPanel>() != null);
        await body.Wait(3);
        show("news");
        await body.CloseDialogs();
    }

    private Task Click(string name) => body.Click(Scenes.FindAll<RectTransform>().Last(part => part.Name.Replace("(Clone)", "") == name && part.Object.ActiveInScene).Object);

    private async Task Come(string what, Func<bool> done)
    {
        // Other threads need real time. On a busy machine, two minutes of frames may be over before they are ready.
        if (!await body.Until(done, Usual) && !await body.Until(() => done() || Doze(), Patience)) throw new TimeoutException($"{what} did not come");
        await body.Wait(0.5f);
    }

    private static bool Doze()
    {
        Thread.Sleep(10);
        return false;
    }
}
