using System.Globalization;
using System.Runtime.CompilerServices;

namespace Noxel.Monitoring;

/// <summary>
/// Leaves a trace for those who read a dump of the process: a thread whose name holds the player's id, and whose stack
/// spells the time, one function for each character.
/// </summary>
public class CrashMonitor : SceneComponent, INetInitializable
{
    // An inlined function would be missing from the stack.
    private const MethodImplOptions Visible = MethodImplOptions.NoInlining | MethodImplOptions.NoOptimization;

    [Inject] private SelfInfo _selfInfo = null!;
    private readonly Dictionary<char, Action<string, int>> _handlers = [];
    private volatile bool _needAbort;

    public IPromise Initialize()
    {
        Action<string, int>[] digits = [F_0, F_1, F_2, F_3, F_4, F_5, F_6, F_7, F_8, F_9];
        for (var digit = 0; digit < digits.Length; digit++) _handlers[(char)('0' + digit)] = digits[digit];
        _handlers[':'] = F_Colon;
        // Not in tests, which make their frames by hand: nobody reads a dump of them.
        if (EngineHost.Current!.Live)
            new Thread(Spell) { IsBackground = true, Priority = ThreadPriority.Highest, Name = "av_" + _selfInfo.User?.Id }.Start();
        return Promise.Resolved();
    }

    protected override void OnDestroyed() => _needAbort = true;

    /// <summary>Sleeps at the end of the text, so that a dump nearly always finds the whole time on the stack.</summary>
    protected virtual void Rest(string text, int at) => Thread.Sleep(1000);

    [MethodImpl(Visible)]
    private void Spell()
    {
        while (!_needAbort)
        {
            var time = Now();
            Next(time, 0)(time, 1);
        }
    }

    private static string Now() => DateTime.UtcNow.ToString("HH:mm:ss", CultureInfo.CurrentCulture);

    private Action<string, int> Next(string text, int at) => at >= text.Length ? Rest : _handlers.GetValueOrDefault(text[at], F_Unknown);

    [MethodImpl(Visible)] private void F_0(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_1(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_2(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_3(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_4(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_5(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_6(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_7(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_8(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_9(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_Colon(string text, int at) => Next(text, at)(text, at + 1);

    [MethodImpl(Visible)] private void F_Unknown(string text, int at) => Next(text, at)(text, at + 1);
}
