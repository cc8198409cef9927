/*
 * Steps a number from start to finish, one step per period, and reports each value to a callback.
 * DoChange sets up the count, OnUpdate advances it, and OnDisabled reports the final value however
 * the count ends. DoChange must come before the first update, because with no periods set the
 * component destroys itself there.
 */
namespace Noxel.Util;

/// <summary>Counts a number up or down in steps. The last value reported is always the final one.</summary>
public sealed class ChangeDigitsTween : SceneComponent
{
    private Action<int>? _callback;
    private int _periods, _periodCount, _onePeriodAmount, _currentValue, _finishValue;
    private float _periodTime, _time;

    public void DoChange(int startValue, int finishValue, int periods, float periodTime, Action<int> callback)
    {
        // No more periods than units to count, so that a step is never 0: from 5 to 3 in 10
        // periods becomes 2 steps of -1.
        _periods = Math.Min(periods, Math.Abs(finishValue - startValue));
        // The division drops the remainder: 0 to 10 in 3 periods reports 3, 6 and 9, and
        // OnDisabled then adds 10.
        _onePeriodAmount = _periods == 0 ? 0 : (finishValue - startValue) / _periods;
        (_currentValue, _finishValue, _periodTime, _callback) = (startValue, finishValue, periodTime, callback);
        (_time, _periodCount) = (0, 0);
    }

    public void Kill() => Destroy(this);

    protected override void OnUpdate()
    {
        if (_periodCount >= _periods)
        {
            Destroy(this);
            return;
        }
        _time += Clock.RealDelta;
        if (_time < _periodTime) return;
        _time = 0;
        _periodCount++;
        _currentValue += _onePeriodAmount;
        _callback?.Invoke(_currentValue);
    }

    protected override void OnDisabled()
    {
        var callback = _callback;
        // Cleared before the call, so that a callback that disables or destroys this component
        // doesn't get the final value twice.
        _callback = null;
        callback?.Invoke(_finishValue);
        Destroy(this);
    }
}
