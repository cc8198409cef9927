/*
 * Holds the player's rating; SelfInfo.HasRating takes zero or less as none.
 */
namespace Noxel.Rating;

public sealed class RatingInfo
{
    public int Rating { get; set; }
}
