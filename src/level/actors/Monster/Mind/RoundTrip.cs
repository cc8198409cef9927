namespace Noxel.Monster;

/// <summary>Remembers the monster's own steps in a chase. When they lead round the same furniture again, they are also the way back round it.</summary>
internal sealed class RoundTrip
{
    /// <summary>Metres from one remembered step to the next, and metres within which two of them are the same place.</summary>
    private const float Stride = 0.7f, Same = 0.9f;

    /// <summary>Steps round the smallest table, and round the largest. More lead round a whole floor, where the monster can't cut the player off.</summary>
    private const int Shortest = 6, Longest = 28;

    /// <summary>Least area inside the steps, in square metres. To and fro along a wall isn't round anything.</summary>
    private const float LeastArea = 1.5f;

    /// <summary>Steps ahead at which the monster aims on its way back. Nearer, it would stop at each of them.</summary>
    private const int Lookahead = 3;

    private readonly List<Vector3> _steps = new(Longest + 1);
    private int _back;

    /// <summary>The monster has come round again and could go the other way.</summary>
    public bool Closed { get; private set; }

    /// <summary>The monster has gone back far enough to have turned round.</summary>
    public bool Turned => _back <= _steps.Count - Lookahead - 2;

    public void Forget()
    {
        _steps.Clear();
        Closed = false;
    }

    /// <summary>Called in each frame of a chase.</summary>
    public void Follow(Vector3 at)
    {
        if (_steps.Count > 0)
        {
            var way = Vector3.Distance(at, _steps[^1]);
            if (way < Stride) return;
            // This is another chase, or the monster was carried away.
            if (way > 2 * Stride) _steps.Clear();
        }
        if (_steps.Count > Longest) _steps.RemoveAt(0);
        _steps.Add(at);
        for (var first = 0; first < _steps.Count - Shortest; first++)
        {
            if (!IsPassedAgain(first) || Area(first) < LeastArea) continue;
            _steps.RemoveRange(0, first);
            (Closed, _back) = (true, _steps.Count - 1 - Lookahead);
            return;
        }
    }

    /// <summary>Where to go on the way back. Null when the monster has been all the way round without meeting the player.</summary>
    public Vector3? Next(Vector3 at)
    {
        while (_back >= 0 && Vector3.Distance(at, _steps[_back]) < (Lookahead - 1) * Stride) _back--;
        return _back >= 0 ? _steps[_back] : null;
    }

    private bool IsPassedAgain(int first) => Vector3.Distance(_steps[first], _steps[^1]) < Same
        && Vector3.Dot(_steps[first + 1] - _steps[first], _steps[^1] - _steps[^2]) > 0;

    private float Area(int first)
    {
        var twice = 0f;
        for (var (i, before) = (first, _steps[^1]); i < _steps.Count; before = _steps[i++]) twice += before.X * _steps[i].Z - _steps[i].X * before.Z;
        return MathF.Abs(twice) / 2;
    }
}
