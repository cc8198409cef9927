namespace Noxel.Session.Service;

/// <summary>A second row of pockets, which the player can bring up in place of his tools. A feature above the house fills it.</summary>
public interface ISecondPockets
{
    /// <summary>The controller of the panel that shows these pockets.</summary>
    Type Panel { get; }
    bool IsEmpty { get; }

    /// <summary>False if the row holds nothing but the way to the shop.</summary>
    bool HasAny { get; }

    void Listen(Listening listening, Action changed);
}
