/*
 * Measures how much processor time the main thread spends on each frame while a scripted player
 * goes through a whole game. Measure makes one Pace the drawing backend of an EngineHost, queues
 * Play and lets the host run. From then on the host calls Draw for its frames, and Play moves on
 * between them through its awaits. The two meet in _pictures and _halts: Draw fills them, and
 * Begin prints them under the name of the stage that has just finished, then empties them for the
 * next. Load has to come first, as the later stages need a house and a player.
 */
using System.Diagnostics;
using Noxel.Night;
using Body = Noxel.Night.Body;

namespace Noxel.Art;

/// <summary>
/// Runs the game as in its window and plays a fixed plan. Prints how long the first house took to load, and which frames kept the
/// main thread busy for too long. These are measured in processor time, so that other work on the machine does not count.
/// </summary>
internal sealed class Pace : IDrawBackend
{
    /// <summary>Milliseconds of work from which a frame counts as a halt.</summary>
    private const double Halt = 33;

    private readonly RaylibDraw _draw = new();
    private readonly HeadlessInput _input = new();
    private readonly List<string> _halts = [];
    private readonly Stopwatch _time = Stopwatch.StartNew();
    /// <summary>
    /// _worked holds the thread's processor time at the end of the previous Draw, _end the clock
    /// time of the same moment. The first frame is therefore measured from the creation of this
    /// object.
    /// </summary>
    private double _end, _worked = ThreadTime.Milliseconds;
    private string _doing = "start";
    private int _pictures;

    /// <param name="folder">Where the game keeps its data.</param>
    /// <param name="patience">Seconds that the player stays in the menu before he starts a game.</param>
    public static void Measure(string folder, float patience)
    {
        var pace = new Pace();
        using var host = new EngineHost(new HostOptions { Level = HouseRules.Level, Draw = pace, Input = pace._input, DataFolder = folder, Seed = 1 });
        Scenes.Load(GameApplication.SCENE_NAME);
        // Queued before Run, because Run keeps this thread until Play calls App.Quit.
        MainQueue.Post(() => pace.Play(patience));
        host.Run();
        AppContext.Clear();
    }

    public void Draw(FrameView view)
    {
        // Splits the frame in two: what the thread worked between the last Draw and this point is
        // thinking, what follows is drawing.
        var before = ThreadTime.Milliseconds;
        _draw.Draw(view);
        var (end, worked) = (_time.Elapsed.TotalMilliseconds, ThreadTime.Milliseconds);
        _pictures++;
        // With _worked at 400, before at 425 and worked at 440, the frame took 40 ms of work, more
        // than Halt, and is noted as 25 ms thinking and 15 ms drawing. The first number in the
        // text is clock time and may be larger, since it includes waiting. Exactly 33 ms is not
        // noted.
        if (worked - _worked > Halt) _halts.Add($"  {end - _end:0} ms, of them {before - _worked:0} ms thinking and {worked - before:0} ms drawing");
        (_end, _worked) = (end, worked);
    }

    /// <summary>
    /// Nobody can await an async void method, so errors are caught and printed here. App.Quit comes
    /// after the catch, so a failed plan ends the program too.
    /// </summary>
    private async void Play(float patience)
    {
        try
        {
            var body = new Body(new HeadlessHands(_input));
            await body.Until(() => Scenes.FindFirst<MainMenuPanel>() != null, 60);
            Begin("menu");
            await body.Wait(patience);
            Begin("load");
            await Load(body);
            Begin("morning");
            await body.Wait(3);
            await Live(body);
            await Read(body);
            await LookAround(body);
            Begin("pause");
            await body.Strike(Key.Escape);
            await body.Wait(2);
            await body.CloseDialogs();
            await Die(body);
            await Leave(body);
            // Only prints the figures of the newspaper stage; no later call prints those of "end".
            Begin("end");
        }
        catch (Exception error)
        {
            System.Console.WriteLine(error);
        }
        App.Quit();
    }

    private async Task Load(Body body)
    {
        var (watch, worked, morning) = (Stopwatch.StartNew(), ThreadTime.Milliseconds, false);
        // Listens before the night begins, so that the event cannot pass unnoticed.
        AppContext.Resolve<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => morning = true);
        Hands.BeginNight("EASY");
        await body.Until(() => Scenes.FindFirst<IterationPanel>() != null, 120);
        // Clock time beside the thread's own work: the difference is time in which the main thread
        // waited or was not running.
        System.Console.WriteLine($"the day's number came after {watch.Elapsed.TotalSeconds:0.00} s, of which the main thread worked {(ThreadTime.Milliseconds - worked) / 1000:0.00} s");
        Begin("number");
        await body.Until(() => morning, 120);
    }

    /// <summary>Does what players do for the first time on the first day, since each first time may have something to load.</summary>
    private async Task Live(Body body)
    {
        var house = Body.House;
        Begin("lights up");
        await body.Strike(Key.L);
        await body.Wait(1);
        // Takes the first two doors that are neither blocked nor open. A door without floor in
        // front of it is skipped below, but still counts as one of the two.
        foreach (var door in house.GetControllers<DoorController>().Where(each => !each.Blocked && !each.Opened).Take(2))
        {
            var before = door.Transform.Position + door.Transform.Forward * 1.2f;
            if (!Nav.Nearest(before, 2, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
            Body.Player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
            await body.Wait(0.5f);
            Begin("opens " + door.ObjectId);
            door.Open(Body.Player.Position);
            await body.Wait(1.5f);
        }
        foreach (var tool in new[] { "hammer", "stunGun" })
        {
            Begin("takes " + tool);
            var at = Hands.Create(tool);
            await body.Wait(0.5f);
            Hands.Take(at);
            await body.Wait(1);
            Begin("uses " + tool);
            await body.Strike(Key.R);
            await body.Wait(1.5f);
        }
        Begin("drops it");
        await body.Strike(Key.Q);
        await body.Wait(2);
        // Names that differ only in their final digits count as one kind: of "Bed1" and "Bed2"
        // only the first is tried. At most three kinds are visited.
        foreach (var place in house.GetControllers<SafePlaceController>().DistinctBy(each => each.Object.Name.TrimEnd([.. "0123456789"])).Take(3))
        {
            // Moved before Begin, so that the work caused by the new place counts for the previous
            // stage and not for hiding.
            Body.Player.SetPosition(place.ExitPosition!);
            await body.Wait(0.5f);
            Begin("hides in " + place.Object.Name);
            AppContext.Resolve<SafePlaceWorldService>().Enter(place);
            await body.Wait(2.5f);
            Begin("comes out");
            AppContext.Resolve<SafePlaceWorldService>().Exit();
            await body.Wait(2);
        }
    }

    private async Task Die(Body body)
    {
        var morning = false;
        // A new flag, because the one in Load belongs to the first morning. This one waits for the
        // morning after the death.
        AppContext.Resolve<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => morning = true);
        var (monster, player) = (Body.House.FindComponent<MonsterController>()!, Body.Player.Transform);
        Nav.Nearest(player.Position + player.Forward * 3, 2, new NavFilter { Agent = "Humanoid" }, out var near);
        Begin("is hunted");
        monster.Spawn(new Position(near.X, near.Y, near.Z));
        // Also ends on death alone, in case no hit is seen before it; the stage "is caught" is
        // then very short.
        await body.Until(() => Body.Player.Hitted || Body.Player.Dead, 30);
        Begin("is caught");
        await body.Until(() => Body.Player.Dead, 30);
        Begin("is dead");
        await body.Until(() => morning, 60);
        Begin("next morning");
        await body.Wait(3);
    }

    private async Task Leave(Body body)
    {
        Begin("gets out");
        // Puts the things that the main door's quest asks for straight into their target states,
        // instead of playing through its steps.
        foreach (var step in AppContext.Resolve<QuestManager>().FindQuestByType(QuestType.MAIN_DOOR)!.Steps)
            Body.House.GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
        await body.Until(() => Scenes.Find("SkipCutsceneButton") != null, 20);
        Begin("film of the end");
        await body.Wait(8);
        // After eight seconds the film may be over and its button gone; then there is nothing to
        // click.
        if (Scenes.Find("SkipCutsceneButton") is { } skip) await body.Click(skip);
        Begin("newspaper");
        await body.Wait(8);
    }

    private async Task Read(Body body)
    {
        // One note for each type of dialog is enough, as it is the first opening that may load
        // something.
        foreach (var note in Body.House.GetObjectComponents<NoteModel>().DistinctBy(note => note.NoteDialogType))
        {
            Begin("reads " + note.NoteDialogType);
            AppContext.Resolve<NoteService>().OpenDialog(note);
            await body.Wait(2);
            await body.CloseDialogs();
        }
    }

    private async Task LookAround(Body body)
    {
        foreach (var place in Body.House.Waypoints)
        {
            if (!Nav.Nearest(place.Transform.Position, 2, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
            Begin("is at " + place.Name);
            Body.Player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
            // Twelve turns of 300 to the side, 3600 in all, spread over about 0.6 seconds, so that
            // frames are drawn in many directions.
            for (var i = 0; i < 12; i++)
            {
                _input.Look(new Vector2(300, 0));
                await body.Wait(0.05f);
            }
        }
    }

    private void Begin(string doing)
    {
        // _doing still names the finished stage here. Shifting by 20 bits turns bytes into units
        // of 1,048,576: 314,572,800 becomes 300.
        System.Console.WriteLine($"{_doing}: {_pictures} pictures, {_halts.Count} halts, {Environment.WorkingSet >> 20} MB");
        foreach (var halt in _halts) System.Console.WriteLine(halt);
        _halts.Clear();
        (_doing, _pictures) = (doing, 0);
    }
}
