namespace Noxel.Location.Model;

/// <summary>Decides which service carries out a change of state.</summary>
public enum TransitionType
{
    COMMON = 0,
    BELL = 1,
    RAT_DISH_FILLED = 2,
    RAT_DIED = 3,
    CRAFT = 4,
    DISTANCE = 5,
}
