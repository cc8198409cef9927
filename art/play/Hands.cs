/*
 * Turns lines of text into actions in the running game and prints what came of each, so that a
 * script can play, measure and photograph it. Do splits a line and hands it to Act, whose switch
 * does short commands itself and leaves long ones to methods such as Play, Load, Meet and Roam.
 * Game time moves only while frames are run, mostly through Wait, which also notes the monster's
 * state and feeds the recording. A command that starts something in the game must therefore let
 * frames pass before its effect can be seen. Commands that need the house read it through House!
 * and fail with an exception, which Do prints, when there is none.
 */
using System.Diagnostics;
using Noxel.Night;

namespace Noxel.Art;

/// <summary>Carries out commands, one in each line.</summary>
internal sealed class Hands(EngineHost host, HeadlessInput hands, Camera camera, Ear ear, Backstage backstage)
{
    /// <summary>
    /// Game time that one frame advances, in seconds. The tape is written in the same portions, so
    /// sound and game keep the same pace.
    /// </summary>
    private const float Step = 1 / 50f;
    /// <summary>
    /// Printed in answer to a verb that the switch in Act doesn't know. The text isn't derived from
    /// the switch, so a new case needs its line here by hand.
    /// </summary>
    private const string Help = """
        wait <seconds>                  let the game run
        until <name> [seconds]          wait until an object of the interface is there
        click <name>                    click a control, the last one of that name; <parent>/<name> is more exact
        click <x> <y>                   click at this pixel of the picture, from its upper left corner
        press <key> [seconds]           also: hold <key>, release <key>
        type <text>                     type into the field or console that has the keyboard
        console <line>                  enter a line in the developer console; needs the option --admin
        look <x> <y>                    move the mouse by so many pixels to the right and up
        go <x> <y> <z> [yaw]            put the player there
        face <name>                     look at a thing
        to <name> [distance]            stand before a thing and look at it
        shot <name>                     take a picture
        film <name> <count> <seconds>   take pictures at intervals
        speed                           measure frames a second, and the work for each; with FRUGAL=1 in the graphics that this machine would get
        give <template>                 put a tool into the player's hand, for instance "hammer"
        lay <thing>                     put a thing at the player's feet, for instance "monsterTrap"
        hide <place> [seconds]          enter a hiding place and stay for so long
        where, mind, doors, see         print where everybody is, what the monster does, the doors' states, the texts on the screen
        heard                           print the sounds since the last "heard"
        record <folder>                 record all sounds until the next "record"; art/sounds/story.py draws them
        tell <words>                    add a note to the recording
        play <temper> <minutes> [seed]  let a simulated player go on with the game
        step <thing>                    change a thing to its next state, without the tools that it needs
        open <door> [out]               open a door, away from the player or outwards
        map <name> <agent> <low> <high> draw where an agent can walk between two heights
        out <way>                       do everything that a way out needs: MAIN_DOOR or PUMP
        night <difficulty> [lit]        start a new game without its menu, with the lamps on or off
        load <difficulty>               the same, drawn meanwhile: prints the time until the day's number appears
        scene <type>                    play a cutscene in place of the house: MAIN_DOOR, DIE and so on
        language <EN or RU>
        earn <buttons>                  get buttons for the shop
        days <count>                    restart the game some days later: for gifts and the season (--season yearly)
        balls <count>                   hang balls on the season's tree
        results <difficulty> <count>    add results of other players to the leaderboard
        escape <difficulty> <seconds>   add a result of the player's own
        hint                            get the next hint, without its film
        meet <metres>                   stand so far in front of the monster and look at it
        bring <x> <y> <z> [yaw]         put the monster there, awake
        stun <seconds>                  stun the monster as a trap does
        roam <minutes>                  watch the monster and print where it stands still for too long
        end
        """;

    /// <summary>Commands that wait until the game has started.</summary>
    private static readonly string[] _patient = ["night", "load", "language", "earn", "days", "balls", "results", "escape"];

    /// <summary>
    /// The house that already has the listener for the monster's state. Wait compares it with the
    /// current house, so that one house isn't listened to twice and a new one gets its own
    /// listener.
    /// </summary>
    private NoxelWorld? _listened;
    /// <summary>
    /// Comes from the listener that Wait attaches and not from asking the monster, so it holds the
    /// state of the last event.
    /// </summary>
    private MonsterState _mind;
    /// <summary>
    /// What the player was last noted to be doing. It is brought up to date only while a tape is
    /// recording.
    /// </summary>
    private string _doing = "";

    /// <summary>
    /// Searched again at each use, because a new game or a restart can replace the house. Don't
    /// keep the result across a Wait.
    /// </summary>
    private static NoxelWorld? House => Scenes.FindFirst<NoxelWorld>();

    /// <summary>
    /// An exception ends only its own command: it is printed behind the line, and the next line can
    /// still run. The time printed is real time, not game time.
    /// </summary>
    public void Do(string line)
    {
        // Several spaces count as one, so a text given to "type" or "tell" arrives with single
        // spaces.
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A remark needs a space after its sign: "# note" is skipped, but "#note" is taken for an
        // unknown verb and prints the help.
        if (words.Length == 0 || words[0] == "#") return;
        var watch = Stopwatch.StartNew();
        try
        {
            // The parts of the string are worked out from left to right, so Act has finished
            // before the watch is read.
            System.Console.WriteLine($"{line}: {Act(words[0], words[1..])} ({watch.ElapsedMilliseconds} ms)");
        }
        catch (Exception error)
        {
            System.Console.WriteLine($"{line}: {error}");
        }
    }

    /// <summary>
    /// Returns the text to print, empty if there is nothing to tell. Compound commands call it
    /// again with simpler ones, as "console" and "days" do.
    /// </summary>
    private string Act(string verb, string[] args)
    {
        // A missing argument gives the default, while one that isn't a number throws.
        float Number(int at, float otherwise = 0) => args.Length > at ? float.Parse(args[at]) : otherwise;
        // Runs frames until the game is ready, for at most 60 seconds of game time, which is about
        // 3000 frames, and then goes on in either case. The pattern also covers an Instance that
        // is still null.
        if (_patient.Contains(verb))
            for (var time = 0f; time < 60 && GameApplication.Instance is not { FiltersInited: true }; time += Step) Wait(Step);
        if (verb is "play" or "scene" && House is null) return "there is no house yet";
        switch (verb)
        {
            case "wait": Wait(Number(0)); return "";
            case "until":
                var found = false;
                for (var time = 0f; time < Number(1, 60) && !found; time += Step)
                {
                    // The frame comes before the look, because the interface can only change while
                    // frames run. The limit counts game time, 60 seconds if none is given.
                    Wait(Step);
                    found = Controls(args[0]).Any();
                }
                return found ? "there" : "did not come";
            case "click":
                // Exactly two arguments are read as a pixel. The command counts y from the top and
                // ClickAt from the bottom, so in a window 720 high a y of 20 becomes 700.
                if (args.Length == 2) hands.ClickAt(new Vector2(Number(0), hands.Window.Height - Number(1)));
                else if (Controls(args[0]).LastOrDefault() is { } control) hands.Click(control);
                else return "not there";
                // Ten frames in which the game can react to the click before the next command.
                Wait(0.2f);
                return "";
            case "press":
                hands.Press(Enum.Parse<Key>(args[0], true));
                // The key stays down for two frames unless told otherwise, so that the game sees
                // it held. The single frame after the release lets it notice that, too, before
                // another key follows.
                Wait(Number(1, 0.04f));
                hands.Release(Enum.Parse<Key>(args[0], true));
                Wait(Step);
                return "";
            case "type":
                hands.Type(string.Join(' ', args));
                Wait(Step);
                return "";
            case "console":
                // Each part goes through Act and so gets its own frames. Sent all at once, the
                // keys and the text would reach the game in the same frame.
                foreach (var part in new[] { "press F1", "type " + string.Join(' ', args), "press Enter", "press F1" }) Act(part.Split(' ')[0], part.Split(' ')[1..]);
                return "";
            case "hold": hands.Press(Enum.Parse<Key>(args[0], true)); return "";
            case "release": hands.Release(Enum.Parse<Key>(args[0], true)); return "";
            case "look":
                hands.Look(new Vector2(Number(0), Number(1)));
                Wait(0.1f);
                return "";
            case "go":
                // Takes the position as given, without looking for floor there as "view" and "to"
                // do.
                House!.Player!.SetPosition(new Position(Number(0), Number(1), Number(2)));
                if (args.Length > 3) House.Player.SetRotation(0, Number(3), 0);
                Wait(0.1f);
                return Where();
            case "view":
                // The first three numbers are the place to stand, moved to the nearest floor, and
                // the next three are the point to look at.
                if (!Nav.Nearest(new Vector3(Number(0), Number(1), Number(2)), 1.5f, new NavFilter { Agent = "Humanoid" }, out var stand)) return "NOFLOOR";
                House!.Player!.SetPosition(new Position(stand.X, stand.Y, stand.Z));
                Face(new Vector3(Number(3), Number(4), Number(5)));
                return Where();
            case "face":
                Face(Middle(Thing(args[0])));
                return Where();
            case "to":
                var middle = Middle(Thing(args[0]));
                // Goes from the middle of the thing along its forward direction. With the middle
                // at (2, 1, 3), forward (0, 0, 1) and the usual 1.3, this is (2, 1, 4.3). The
                // search for floor then takes its height from the thing's own position, since the
                // middle of something tall may be far above the floor. A negative distance leads
                // behind the thing.
                var before = Thing(args[0]).Transform.Forward * Number(1, 1.3f) + middle;
                if (!Nav.Nearest(before with { Y = Thing(args[0]).Transform.Position.Y }, 2, new NavFilter { Agent = "Humanoid" }, out var floor)) return "no floor there";
                House!.Player!.SetPosition(new Position(floor.X, floor.Y, floor.Z));
                Face(middle);
                return Where();
            case "shot": camera.Take(host, $"art/build/play/{args[0]}.png"); return "";
            case "film":
                // "film door 3 1" writes door-00, door-01 and door-02 and lets a second pass after
                // each, the last included.
                for (var i = 0; i < (int)Number(1, 6); i++)
                {
                    camera.Take(host, $"art/build/play/{args[0]}-{i:00}.png");
                    Wait(Number(2, 0.5f));
                }
                return "";
            case "heard": return "\n" + ear.Tell();
            case "record":
                // The old tape is closed before a new one takes its place. Setting the new one
                // also starts the loops that are already playing on it. Without a folder the
                // recording just ends.
                ear.Tape?.Dispose();
                ear.Tape = args.Length > 0 ? new Tape(args[0]) : null;
                return "";
            case "tell":
                Tell(string.Join(' ', args));
                return "";
            case "play": return Play(Enum.Parse<Temper>(args[0], true), Number(1), (int)Number(2, 1));
            case "where": return Where();
            case "speed":
                camera.On = true;
                // These 20 frames aren't measured, so that the cost of starting to draw doesn't
                // spoil the result.
                for (var i = 0; i < 20; i++) host.Frame(Step);
                var (drawn, worked) = (Stopwatch.StartNew(), Environment.CpuUsage.TotalTime);
                for (var i = 0; i < 60; i++) host.Frame(Step);
                camera.On = false;
                // Sixty frames in 1.5 s give 40 pictures a second. The work is processor time of
                // the whole process over all its threads, so it can be more than the time that a
                // frame takes: 900 ms for the 60 frames are 15 ms each.
                return $"{60 / drawn.Elapsed.TotalSeconds:0} pictures a second, {(Environment.CpuUsage.TotalTime - worked).TotalMilliseconds / 60:0} ms of work each";
            case "night":
                // Any second word turns the lamps on, whatever it says.
                BeginNight(args[0], lit: args.Length > 1);
                return "";
            case "out":
                // Sets the target states directly, in the order of the quest's steps, so no tool
                // is used up or asked for.
                foreach (var step in AppContext.Resolve<QuestManager>().FindQuestByType(Enum.Parse<QuestType>(args[0], true))!.Steps)
                    House!.GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
                return "";
            case "hint":
                AppContext.Resolve<SuggestService>().MakeSuggest();
                Wait(0.5f);
                return AppContext.Resolve<SuggestRulesService>().SuggestStepDescriptor?.HintMessage ?? "none";
            case "load": return Load(args[0]);
            case "scene":
                var shown = AppContext.Resolve<CutsceneManager>().ShowCutscene(Enum.Parse<CutsceneType>(args[0], true), null);
                Act("until", ["SkipCutsceneButton"]);
                // Only registers the message. It appears later, among the output of whichever
                // command runs the frames in which the scene ends.
                shown.Done(() => System.Console.WriteLine($"{args[0]} has ended at {Clock.Time:0.0} s"));
                return $"began at {Clock.Time:0.0} s";
            case "language":
                AppContext.Resolve<TechSettingsService>().SetLanguage(Enum.Parse<Lang>(args[0], true));
                return "";
            case "earn":
                // The player's data is fetched again only after the server has answered, so that
                // the game shows the new number. The second of waiting gives both requests frames
                // to finish in.
                AppContext.Resolve<ApiClient>().Request<bool>(ApiRequest.Create("buttons/add").AddParam("buttonCount", (int)Number(0)).Build())
                    .Then(_ => AppContext.Resolve<SelfInfoService>().Update()).Done();
                Wait(1);
                return "";
            case "days":
                // The clock must move before the restart, because the game notices the new time
                // only when it starts.
                backstage.Pass(Number(0));
                GameApplication.Instance.Restart();
                Wait(1);
                return Act("until", ["StartButtonOptions"]);
            case "balls":
                for (var i = 0; i < (int)Number(0); i++)
                {
                    Backstage.HangBall();
                    // HangBall counts on from the progress that it finds, so each ball gets a
                    // second to take effect before the next.
                    Wait(1);
                }
                return "";
            case "results":
                backstage.FillLeaderboard(Enum.Parse<LevelDifficulty>(args[0], true), (int)Number(1));
                return "";
            case "escape":
                Backstage.GetOut(Enum.Parse<LevelDifficulty>(args[0], true), (int)Number(1));
                Wait(1);
                return "";
            case "meet": return Meet(Number(0, 7));
            case "bring":
                var brought = House!.FindComponent<MonsterController>()!;
                brought.Spawn(new Position(Number(0), Number(1), Number(2)));
                brought.Transform.Rotation = Angles.FromEuler(0, Number(3), 0);
                brought.RestrictViewAngle();
                return Where();
            case "stun":
                // Whole seconds only: 2.9 is cut to 2.
                House!.FindComponent<MonsterController>()!.HitByTrap((int)Number(0, 3)).Done();
                return "";
            case "roam": return Roam(Number(0));
            case "map":
                File.WriteAllBytes($"art/build/play/{args[0]}.png", NavPicture.Draw(args[1], Number(2), Number(3))!.Png());
                return "";
            case "step":
                var stepped = Thing(args[0]).Get<StateObjectController>()!;
                stepped.MoveToNextState();
                return stepped.ObjectState.ToString();
            case "lay": return Lay(args[0]).ToString();
            case "give": return Give(args[0]);
            case "hide":
                // Takes the first place whose name contains the word, with upper and lower case
                // told apart, and throws if there is none.
                var place = House!.GetControllers<SafePlaceController>().First(each => each.Object.Name.Contains(args[0], StringComparison.Ordinal));
                // The player is first put at the exit, so that entering starts from where somebody
                // would really stand.
                House.Player!.SetPosition(place.ExitPosition!);
                Wait(0.1f);
                AppContext.Resolve<SafePlaceWorldService>().Enter(place);
                Wait(Number(1, 1.5f));
                return Where();
            case "open":
                // Open gets the player's position to turn the door away from, or null if a second
                // word asks for outwards.
                Thing(args[0]).Get<DoorController>()!.Open(args.Length > 1 ? null : House!.Player!.Position);
                return "";
            case "doors":
                // "nolink" marks a door without an enabled NavLink among its children.
                return string.Join(' ', House!.GetControllers<DoorController>().Select(d => $"{d.ObjectId}:{d.ObjectState}{(d.Blocked ? " blocked" : "")}{(d.Object.InChildren<NavLink>(true) is { Enabled: true } l ? "" : " nolink")}"));
            case "mind":
                var beast = House!.FindComponent<MonsterController>()!;
                return $"{_mind}, sees {beast.IsPlayerSpotted()}, hears steps {beast.IsFootstepsHeard()}, noise {beast.IsNoizeHeard()}, locked {beast.IsMovementLocked}, stunned {beast.Stunned}, "
                    + $"alive {beast.IsPlayerAlive()}, to {beast.CurrentWaypoint?.Name} {beast.Destination}, open waypoints {AppContext.Resolve<WaypointService>().Waypoints.Count}";
            case "see":
                return string.Join(" | ", Scenes.FindAll<TextGraphic>().Where(label => label.Running && label.Text.Length > 0).Select(label => $"{label.Object.Parent?.Name}/{label.Name}: {label.Text}"));
            default: return Help;
        }
    }

    private void Wait(float seconds)
    {
        // Looked at once at the start of each call, before frames run. The listener itself is
        // called later, while frames run.
        if (House is { } house && house != _listened)
        {
            _listened = house;
            house.AddListener<MonsterStateEvent>(MonsterStateEvent.CHANGED, evt =>
            {
                if (_mind != evt.MonsterState) Tell("monster " + evt.MonsterState);
                _mind = evt.MonsterState;
            });
        }
        // The small allowance absorbs rounding in the sum of steps, which could otherwise add a
        // frame: 0.04 gives two frames, 0.02 gives one and 0 gives none.
        for (var time = 0f; time < seconds - 0.001f; time += Step)
        {
            host.Frame(Step);
            // Without a tape there is nothing to write or note, and the game just runs on.
            if (ear.Tape is not { } tape) continue;
            tape.Write(Step);
            // The left side is read before the assignment on the right, so this compares the old
            // text with the new one and stores the new one at once. A note is made only on a
            // change.
            if (_doing == (_doing = Doing())) continue;
            Tell("player " + _doing);
        }
    }

    /// <summary>
    /// The first case that fits wins, so a dead player who is also marked as struck "is dead". The
    /// room is looked up half a metre above the feet, clear of the floor's edge.
    /// </summary>
    private static string Doing() => House?.Player switch
    {
        null => "is not in the house",
        { Dead: true } => "is dead",
        { Hitted: true } => "is struck",
        { HiddenInSafePlace: true } => "hides",
        var player => AppContext.Resolve<HouseRooms>().At(player.Transform.Position + new Vector3(0, 0.5f, 0)) is { } room ? "in " + room.RoomId : "in between",
    };

    /// <summary>
    /// Does nothing without a tape. The distance to the monster is null unless both it and the
    /// player are there.
    /// </summary>
    private void Tell(string what) => ear.Tape?.Tell(what, House is { Player: { } player, Monster: { } monster } ? Vector3.Distance(player.Transform.Position, monster.Transform.Position) : null);

    private string Play(Temper temper, float minutes, int seed)
    {
        var player = new NightPlayer(new HeadlessHands(hands), temper, seed, Tell);
        var game = player.Join();
        // The simulated player gets on only while frames run, so this goes frame by frame and
        // checks after each whether the game is over or the time, measured by Clock.RealTime, is
        // up.
        for (var end = Clock.RealTime + minutes * 60; Clock.RealTime < end && !game.IsCompleted;) Wait(Step);
        // An error in the simulated player is returned as text. If the time ran out there is none,
        // and the answer tells what the player was doing.
        return game.Exception?.InnerException?.ToString() ?? $"{player.Doing}, {player.Result}";
    }

    private Vector3 Lay(string thing)
    {
        var at = Create(thing);
        // Creation isn't finished when Create returns, so 15 frames pass before anybody looks for
        // the thing. The result is where the player stood.
        Wait(0.3f);
        return at;
    }

    /// <summary>Creates a thing at the player's feet.</summary>
    public static Vector3 Create(string thing)
    {
        // Runs no frames itself: a caller that needs the thing must let some pass.
        var at = House!.Player!.Transform.Position;
        var made = LocationObject.LocationObjectBuilder.Create().SetPrefabId(thing).SetContainer(House.InteractGameObjectsContainer)
            .SetPosition(new Position(at.X, at.Y, at.Z)).SetWorldPosition(true).Build();
        AppContext.Resolve<LocationObjectCreateService>().CreateObjectByPrefabId(made).Done();
        return at;
    }

    private string Give(string thing)
    {
        // Lay has to come first and wait, since Take picks whichever tool is nearest to the place.
        // The thing must therefore be a tool itself.
        var tool = Take(Lay(thing));
        Wait(0.5f);
        return tool;
    }

    /// <summary>Takes the tool that lies nearest to a place.</summary>
    public static string Take(Vector3 at)
    {
        var tool = House!.GetControllers<DefaultToolObjectController>().MinBy(each => Vector3.Distance(each.Transform.Position, at))!;
        AppContext.Resolve<ToolService>().Take(tool);
        return tool.Object.Name;
    }

    public static void BeginNight(string difficulty, bool lit = false)
    {
        // Upper and lower case don't matter, and an unknown difficulty throws. A level without
        // options of its own gets an empty list.
        var level = Enum.Parse<LevelDifficulty>(difficulty, true);
        var options = AppContext.Resolve<GameDescriptor>().GetLevelOptions(level) ?? [];
        AppContext.Resolve<SessionService>().CreateSession(
            AppContext.Resolve<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level, Options = options, LightLevel = lit }));
    }

    private string Load(string difficulty)
    {
        var (watch, pictures, longest) = (Stopwatch.StartNew(), 0, 0.0);
        BeginNight(difficulty);
        camera.On = true;
        // Calls host.Frame directly instead of Wait, so nothing is recorded meanwhile. The first
        // gap is counted from the start of the watch and so includes BeginNight.
        for (var last = 0.0; !Controls("pfIterationPanel").Any(); pictures++)
        {
            var now = watch.Elapsed.TotalSeconds;
            (last, longest) = (now, Math.Max(longest, now - last));
            // With rounds that begin at 0.03 s, 0.05 s and 0.47 s, the longest gap is 0.42 s,
            // printed as 420 ms.
            host.Frame(Step);
        }
        camera.On = false;
        return $"{watch.Elapsed.TotalSeconds:0.00} s, {pictures} pictures, the longest stood {longest * 1000:0} ms, {Environment.WorkingSet >> 20} MB";
    }

    private string Meet(float distance)
    {
        var monster = House!.FindComponent<MonsterController>()!;
        // Makes up to 18 tries and takes the first place that has floor and a free view of the
        // monster's head.
        for (var turn = 0; turn < 360; turn += 20)
        {
            // Swings to both sides in turn, further each time: 0, -10, 20, -30, 40 and so on to
            // -170 degrees. Places in front of the monster are thus tried before those behind it.
            var way = Vector3.Transform(monster.Transform.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn % 40 == 0 ? turn / 2 : -turn / 2)));
            var place = monster.Transform.Position + way * distance;
            if (!Nav.Nearest(place, 0.3f, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
            var (eye, head) = (floor + new Vector3(0, 1.6f, 0), monster.MonsterHead.Transform.Position);
            var hits = new RayHit[1];
            // The ray runs from eye height and ends 0.6 m before the head, so what is that close
            // to the head, such as the monster's own body, doesn't count as an obstacle. One slot
            // for hits is enough, as only their number matters.
            if (Physics.Ray(eye, head - eye, Vector3.Distance(eye, head) - 0.6f, hits) > 0) continue;
            House.Player!.SetPosition(new Position(floor.X, floor.Y, floor.Z));
            Face(head);
            return Where();
        }
        // Reached when no direction was good enough. The player hasn't been moved then.
        return "no place; " + Where();
    }

    /// <summary>Watches the monster for some minutes, and lists the places where it stands still for too long.</summary>
    private string Roam(float minutes)
    {
        var report = new List<string>();
        // The place where the monster was last seen to settle, the time since then, and whether
        // this stop is already in the report.
        var (at, since, told) = (Vector3.Zero, Clock.Time, false);
        for (var time = 0f; time < minutes * 60; time += 1)
        {
            Wait(1);
            if (House?.FindComponent<MonsterController>() is not { } monster) continue;
            // Measured from the settled place and not from the last second, so slow creeping adds
            // up and counts as moving once it exceeds half a metre.
            if (Vector3.Distance(monster.Transform.Position, at) > 0.5f) (at, since, told) = (monster.Transform.Position, Clock.Time, false);
            // A monster that settles at 100 s is reported at the first check from 120 s on, and
            // not again until it has moved away.
            if (told || Clock.Time < since + 20) continue;
            told = true;
            // Waypoints that the monster has no path to, shortened to the last two characters of
            // their names. Together with the open doors they help to tell why it is stuck.
            var cut = House.Waypoints.Where(waypoint => !monster.HasPath(waypoint.Transform.Position)).Select(waypoint => waypoint.Name[^2..]);
            var open = House.GetControllers<DoorController>().Where(door => door.Opened).Select(door => $"{door.ObjectId}:{door.ObjectState}");
            report.Add($"\n  {Clock.Time:0} s {_mind} at {at:0.0}, cut off {string.Join(' ', cut)}, open {string.Join(' ', open)}");
        }
        return string.Concat(report);
    }

    private void Face(Vector3 point)
    {
        var player = House!.Player!;
        var eyes = player.MainCameraContainer.Transform;
        // Only the yaw goes to the body, which stays upright. The pitch goes to the camera below.
        player.SetRotation(0, Angles.ToEuler(Angles.Look(point - eyes.Position)).Y, 0);
        // Worked out again after the turn, because the eyes may have moved with the body.
        var way = point - eyes.Position;
        // The angle above the horizontal, negated because looking up is a negative pitch here. A
        // point 5 m higher and 5 m away along the ground gives -45.
        eyes.LocalRotation = Angles.FromEuler(-float.RadiansToDegrees(MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length())), 0, 0);
        player.ApplyCameraRotation();
        Wait(0.1f);
    }

    /// <summary>
    /// Finds inactive things as well. It throws on an unknown name, so that the command reports it
    /// instead of working on nothing.
    /// </summary>
    private static SceneObject Thing(string name) => House!.Object.GetChildByPattern(name, includeNotActive: true) ?? throw new ArgumentException("There is no " + name);

    /// <summary>
    /// The centre of what is drawn, since a thing's own position may lie at its edge or foot.
    /// Without a renderer that position has to do.
    /// </summary>
    private static Vector3 Middle(SceneObject thing) => thing.InChildren<Renderer>()?.Bounds.Center ?? thing.Transform.Position;

    /// <summary>Visible objects of the interface with this name, or with "parent's name/name".</summary>
    private static IEnumerable<SceneObject> Controls(string name) => Scenes.FindAll<RectTransform>().Select(part => part.Object)
        .Where(part => part.ActiveInScene && $"{part.Parent?.Name}/{part.Name}".Replace("(Clone)", "") is var path && (path == name || path.EndsWith("/" + name, StringComparison.Ordinal)));

    /// <summary>
    /// Only reads and runs no frames, so commands can end with it to show their result. A missing
    /// monster or selection leaves its place in the text empty.
    /// </summary>
    private string Where()
    {
        if (House is not { Player: { } player } house) return "no player";
        var monster = house.FindComponent<MonsterController>();
        var selected = AppContext.Resolve<SelectService>().Selected?.Target.Name;
        var prompts = Scenes.FindAll<MenuItemViewModel>().Where(item => item.Object.ActiveInScene).Select(item => item.MenuItemType);
        return $"player {player.Transform.Position:0.0} yaw {player.Transform.Euler.Y:0} locks {player.MovementLockCount}/{player.RotationLockCount}{(player.AnimationPlaying ? " busy" : "")}{(player.Dead ? " dead" : "")}, "
            + $"monster {monster?.Transform.Position:0.0} {_mind}, selected {selected}, can {string.Join(' ', prompts)}";
    }
}
