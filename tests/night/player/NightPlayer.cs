using System.Numerics;
using Engine;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Session;
using Noxel.Session.UI;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;

namespace Noxel.Night;

/// <summary>Plays without a plan.</summary>
public sealed class NightPlayer(HeadlessInput hands, Temper temper, int seed)
{
    private static readonly Key[] _keys = [Key.W, Key.W, Key.W, Key.W, Key.S, Key.A, Key.D, Key.E, Key.E, Key.E, Key.Q, Key.L, Key.LeftShift];

    private readonly Random _random = new(seed);

    public string Doing { get; private set; } = "";

    private static DialogManager Dialogs => AppContext.Resolve<DialogManager>();

    public async Task Play(LevelDifficulty difficulty)
    {
        Doing = "chooses the level";
        await Frames.Real(3);
        while (Dialogs.HasAnyDialog()) await Strike(Key.Escape, 1);
        await Click(Scenes.Find("StartButtonOptions")!);
        await Until(() => Dialogs.IsDialogReady(typeof(StartGameDialog)) && Scenes.Find("InputLockFog") is null);
        await Frames.Real(1);
        await Click(Scenes.Find(difficulty.ToString())!);
        await Click(Dialogs.GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions"));
        await Until(() => Scenes.FindFirst<NoxelWorld>() != null);
        Doing = "wanders " + temper;
        while (Scenes.FindFirst<MainMenuPanel>() == null)
        {
            foreach (var (dialog, button) in new[] { (typeof(BuyLifeDialog), "CloseButton"), (typeof(LoseDialog), "ExitButton"), (typeof(WinDialog), "ExitButton") })
                if (Scenes.Find("InputLockFog") is null && Dialogs.IsDialogReady(dialog) && Scenes.Find(button) is { } way)
                    await Click(way);
            if (Dialogs.HasAnyDialog()) await Strike(Key.Escape, 0.2f);
            hands.Look(new Vector2(_random.Next(-200, 200), _random.Next(-40, 40)));
            await Strike(_keys[_random.Next(_keys.Length)], _random.NextSingle());
        }
    }

    private async Task Strike(Key key, float seconds)
    {
        hands.Press(key);
        await Frames.Real(seconds);
        hands.Release(key);
        await Frames.Next();
    }

    private async Task Click(SceneObject control)
    {
        hands.Click(control);
        await Frames.Real(0.5f);
    }

    private static async Task Until(Func<bool> done)
    {
        while (!done()) await Frames.Next();
    }
}
