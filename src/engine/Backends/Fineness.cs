namespace Engine;

/// <summary>
/// Dynamic resolution: the scene is drawn with as many pixels as the graphics card can fill without dropping pictures.
/// More pixels than the window has make edges smooth, fewer keep the game fluent on a weak card. The interface is always
/// drawn with the window's own pixels.
/// </summary>
/// <param name="steps">The scales to choose from, in growing order, see <see cref="Scale"/>.</param>
/// <param name="first">The scale to begin with.</param>
internal sealed class Fineness(float[] steps, float first)
{
    private const int FramesToJudge = 60, FramesBeforeTrial = 300, MostDropped = 12;

    private int _step = Array.IndexOf(steps, first);
    private int _frames, _dropped, _fluent, _patience = 1;

    /// <summary>With the scales for a real graphics card.</summary>
    public Fineness() : this([0.7f, 0.85f, 1, 1.4f, 2], 1)
    {
    }

    /// <summary>Pixels of the scene for each of the window's, along one side.</summary>
    public float Scale => steps[_step];

    /// <param name="whole">Seconds since the last picture.</param>
    /// <param name="own">How many of these the game itself was at work, not waiting for the graphics card or the screen.</param>
    /// <param name="refresh">Seconds that the screen takes for a picture.</param>
    public void Frame(double whole, double own, double refresh)
    {
        _frames++;
        // Fewer pixels don't help when the processor is late.
        if (whole > refresh * 1.3 && own < refresh * 0.9) _dropped++;
        if (_frames < FramesToJudge) return;
        if (_dropped >= MostDropped) StepDown();
        else if (_dropped <= 1) StepUpWhenLongFluent();
        else _fluent = 0;
        _frames = _dropped = 0;
    }

    private void StepDown()
    {
        // A scale that was too much for the card is tried again, but each time it fails only after a longer wait.
        if (_fluent == 0 || _step == 0) _patience = Math.Min(_patience * 2, 64);
        _fluent = 0;
        _step = Math.Max(0, _step - 1);
    }

    private void StepUpWhenLongFluent()
    {
        _fluent += FramesToJudge;
        if (_fluent < FramesBeforeTrial * _patience || _step == steps.Length - 1) return;
        _fluent = 0;
        _step++;
    }
}
