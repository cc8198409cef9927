namespace Noxel.Night;

/// <summary>How somebody plays.</summary>
public enum Temper
{
    Careful,
    Hurried,
    Clumsy,
}
