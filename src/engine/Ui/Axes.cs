/*
 * Stores axes as bits, so that axis 0 tests Width and axis 1 Height.
 */
namespace Engine;

[Flags]
public enum Axes { None = 0, Width = 1, Height = 2, Both = 3 }

internal static class AxesExtensions
{
    public static bool Has(this Axes axes, int axis) => ((int)axes >> axis & 1) != 0;
}
