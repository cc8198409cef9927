namespace Vantor.Qor.Client.Io;

/// <summary>Limits how deeply values can be nested, because reading and writing them could overflow the stack.</summary>
internal struct Nesting
{
    private const int Deepest = 256;
    private int _depth;

    public void Enter()
    {
        if (++_depth > Deepest) throw new ArgumentException($"values are nested more than {Deepest} levels deep");
    }

    public void Leave() => _depth--;
}
