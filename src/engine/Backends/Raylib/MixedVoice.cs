namespace Engine;

/// <summary>One sound inside the <see cref="RaylibSound"/>. All changes fade over one buffer, so that nothing clicks.</summary>
internal sealed class MixedVoice(Task<AudioSamples> samples, Voice heard)
{
    private double _place = -1;
    private float _left, _right, _clear = 1;
    private float _lowLeft, _lowRight;

    public Voice Heard { get; set; } = heard;
    public bool Ending { get; set; }

    /// <summary>Adds the next part to a buffer of left and right values. Returns false when the sound is over.</summary>
    public bool Mix(Span<float> buffer, int rate)
    {
        if (!samples.IsCompletedSuccessfully) return !Ending && !samples.IsFaulted;
        var sound = samples.Result;
        if (sound.Count == 0) return false;
        var voice = Heard;
        var silent = Ending || voice.Paused;
        // The beginning of a sound must not be faded in, or knocks lose their edge.
        var fresh = _place < 0;
        if (fresh) _place = voice.Time * (double)sound.Rate % sound.Count;
        var volume = silent ? 0 : voice.Volume;
        var angle = (voice.Pan + 1) * MathF.PI / 4;
        var (left, right) = (volume * MathF.Cos(angle) * 1.41421f, volume * MathF.Sin(angle) * 1.41421f);
        // A low-pass filter: the share by which the output follows each new sample. It cuts off at about 350 Hz when fully muffled.
        var clear = 1 - 0.955f * MathF.Sqrt(Math.Clamp(voice.Muffled, 0, 1));
        if (fresh) (_left, _right, _clear) = (left, right, clear);
        if (silent && _left == 0 && _right == 0) return !Ending;

        var frames = buffer.Length / 2;
        var step = sound.Rate / (double)rate * voice.Pitch;
        var (leftStep, rightStep, clearStep) = ((left - _left) / frames, (right - _right) / frames, (clear - _clear) / frames);
        for (var i = 0; i < frames; i++)
        {
            if (_place >= sound.Count)
            {
                if (!voice.Loop) return false;
                _place %= sound.Count;
            }
            var (a, b) = Read(sound, voice.Loop);
            _lowLeft += (a - _lowLeft) * _clear;
            _lowRight += (b - _lowRight) * _clear;
            buffer[i * 2] += _lowLeft * _left;
            buffer[i * 2 + 1] += _lowRight * _right;
            _left += leftStep;
            _right += rightStep;
            _clear += clearStep;
            _place += step;
        }
        (_left, _right, _clear) = (left, right, clear);
        return !Ending;
    }

    /// <summary>Left and right value at the current place, interpolated between two samples. A loop's last sample leads into its first.</summary>
    private (float Left, float Right) Read(AudioSamples sound, bool loop)
    {
        var at = (int)_place;
        var next = at + 1 < sound.Count ? at + 1 : loop ? 0 : at;
        var share = (float)(_place - at);
        var (data, channels) = (sound.Data, sound.Channels);
        var left = Between(data[at * channels], data[next * channels], share);
        return (left, channels > 1 ? Between(data[at * channels + 1], data[next * channels + 1], share) : left);
    }

    private static float Between(short a, short b, float share) => (a + (b - a) * share) / 32768f;
}
