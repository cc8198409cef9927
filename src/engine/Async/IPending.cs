namespace Engine;

/// <summary>Work that ends by itself; a routine can wait for it.</summary>
public interface IPending
{
    bool Done { get; }
}
