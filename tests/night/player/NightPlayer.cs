namespace Noxel.Night;

/// <summary>Plays whole games as a person would, knowing only what he has seen and heard.</summary>
/// <param name="show">Is told what is on the screen whenever that is something new.</param>
public sealed class NightPlayer(IHands hands, Temper temper, int seed, Action<string>? show = null)
{
    /// <summary>Share of the games that the player leaves in the middle and resumes later.</summary>
    private const float EarlyNight = 0.25f;

    /// <summary>Seconds without progress after which the player dares more.</summary>
    private const float Cowed = 100;

    private readonly Body _body = new(hands);
    private readonly Habits _habits = Habits.Of(temper);
    private readonly Random _chance = new(seed);
    private Work? _work;
    private Senses? _senses;
    private Memory? _memory;
    private Screens? _screens;
    private float _bedTime;
    private bool _calm;

    public string Doing { get; private set; } = "begins";

    /// <summary>How the last game ended.</summary>
    public FinishReason? Result => _screens?.Finished;

    /// <summary>The player wants to close the program, and to go on another time.</summary>
    public bool Tired { get; private set; }

    /// <summary>Plays one game, from the menu to the menu, unless the player gets tired before.</summary>
    public async Task Play(LevelDifficulty difficulty, bool inOneGo = false)
    {
        var won = Result == FinishReason.WIN;
        _screens = new Screens(_body, _chance, name => show?.Invoke(name));
        await _screens.Begin(difficulty);
        // On some levels the house stays the same until the player wins.
        var stays = AppContext.Resolve<GameDescriptor>().IsPersistentLevel(difficulty) && !won;
        _memory = new Memory(_habits, _chance, stays ? _memory : null, anew: true);
        _bedTime = !inOneGo && _chance.NextSingle() < EarlyNight ? Clock.RealTime + 300 + _chance.Next(900) : float.MaxValue;
        await PlayOn();
    }

    /// <summary>Resumes the saved game that the menu offers.</summary>
    public async Task Continue()
    {
        _screens = new Screens(_body, _chance, name => show?.Invoke(name));
        (Tired, _bedTime) = (false, float.MaxValue);
        _memory = new Memory(_habits, _chance, _memory);
        await _screens.Continue();
        await PlayOn();
    }

    /// <summary>Takes over a running game, for example after its first scene.</summary>
    public async Task Join()
    {
        _screens = new Screens(_body, _chance, name => show?.Invoke(name));
        (_memory, _bedTime) = (new Memory(_habits, _chance), float.MaxValue);
        await _screens.Join();
        _senses = new Senses(_habits, _chance);
        await LiveOneDay();
        await PlayOn();
    }

    private async Task PlayOn()
    {
        (_senses, _work) = (new Senses(_habits, _chance), null);
        while (await _screens!.WaitForMorning())
        {
            show?.Invoke("morning");
            await LiveOneDay();
            if (Tired) return;
            if (_screens.Finished != null) Doing = "is out";
            else _habits.Learn();
        }
        await _screens.Leave();
    }

    private async Task LiveOneDay()
    {
        _senses!.Wake();
        _memory!.GotOn();
        if (_work == null) await _body.MeasureMouse();
        _work ??= new Work(_body, _senses, _memory, _habits, _chance);
        var fear = new Fear(_body, _senses, _memory, _habits, _chance);
        (_body.Watch, _body.Traps, _body.Knows) = (Watch, () => _memory.Traps, _memory.Knows);
        try
        {
            while (!Tired) await Live(fear);
        }
        catch (DayOver)
        {
        }
        finally
        {
            (_body.Watch, _body.Turns, _body.Creeps, _body.Hurries) = (null, null, false, false);
            _body.LetGo();
        }
    }

    private async Task Live(Fear fear)
    {
        try
        {
            // An open note would hold the player.
            await _body.CloseDialogs();
            if (IsTrapped)
            {
                Doing = "is in a trap";
                await fear.TapFree();
            }
            else if (Body.Player.HiddenInSafePlace)
            {
                await fear.WaitInside();
            }
            else if (_senses!.Danger)
            {
                Doing = "flees";
                await fear.Flee();
            }
            else if (_senses.Gasps)
            {
                Doing = "keeps still";
                await fear.KeepStill();
            }
            else if (ComesNear)
            {
                Doing = "avoids the monster";
                await fear.Avoid();
            }
            else
            {
                _calm = true;
                Tired = Clock.RealTime > _bedTime;
                if (!Tired) await _work!.Next();
            }
        }
        catch (Startled)
        {
            _body.LetGo();
        }
        finally
        {
            _calm = false;
        }
    }

    private static bool IsTrapped => AppContext.Resolve<TrapService>().CurrentTrapController != null;

    /// <summary>True when the monster comes near and doesn't know of the player yet. That is the time to get out of its way.</summary>
    private bool ComesNear => _senses!.Wary && _senses.Near < (_senses.Sees ? Senses.Sight : _habits.Heeds) * _senses.Fear;

    private void Watch()
    {
        if (Result != null || Body.Player is { Dead: true } or { Hitted: true }) throw new DayOver();
        // A player who avoids the monster for long gets nowhere, and plucks up courage.
        _senses!.Fear = Math.Clamp(2 - (Clock.RealTime - _memory!.Progress) / Cowed, 0.3f, 1);
        _senses.Feel();
        if (_memory.LookAround()) show?.Invoke("room");
        if (!_calm) return;
        if (Doing != _work!.Doing)
        {
            Doing = _work.Doing;
            show?.Invoke(Doing);
        }
        _body.Creeps = _habits.Sneaks && _senses.Wary && _senses.Near < _habits.Heeds + 2;
        if (_senses.Alarmed || _senses.Gasps || ComesNear || IsTrapped) throw new Startled();
    }

    private sealed class DayOver : Exception;

    private sealed class Startled : Exception;
}
