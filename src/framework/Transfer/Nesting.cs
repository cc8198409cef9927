namespace Vantor.Qor.Client.Io;

/// <summary>Keeps values inside values inside values from using up the stack.</summary>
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
