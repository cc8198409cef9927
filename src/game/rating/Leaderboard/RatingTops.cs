namespace Noxel.Rating;

public enum RatingTopType
{
    WORLD = 0,
    COUNTRY = 1,
    FRIENDS = 2,
}

/// <summary>A leaderboard, best first.</summary>
public sealed class RatingDto
{
    public List<RatingPlaceDto> GeneralRating { get; init; } = [];

    /// <summary>The player's own place, even if it is far below the others. Null without a result.</summary>
    public RatingPlaceDto? SelfRating { get; init; }

    public bool HasSelfInTop() => SelfRating != null && GeneralRating.Exists(place => place.UserId == SelfRating.UserId);
}

public sealed class RatingPlaceDto
{
    public int Place { get; init; }
    public int UserId { get; init; }
    public string? PlayerName { get; init; }
    public int GameDays { get; init; }

    /// <summary>In seconds.</summary>
    public int GameTime { get; init; }
    public int Rating { get; init; }

    /// <summary>The country's code of two letters.</summary>
    public string? Country { get; init; }
}
