namespace Noxel.Session.Service;

/// <summary>A second row of pockets, which the player can bring up in place of his tools. A feature above the house fills it.</summary>
public interface ISecondPockets
{
    /// <summary>The controller of its panel.</summary>
    Type Panel { get; }
    bool IsEmpty { get; }

    /// <summary>It holds more than the way to the shop.</summary>
    bool HasAny { get; }

    void Listen(Listening listening, Action changed);
}
