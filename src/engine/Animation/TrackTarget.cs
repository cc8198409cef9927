/*
 * Translates the field name of a track into the member to set, and finds the instance that holds
 * this member on a given scene object.
 */
namespace Engine;

/// <summary>What a track sets: a member of an object itself or of one of its components.</summary>
internal sealed record TrackTarget(Type? Component, Member Member)
{
    public static readonly TrackTarget Position = OfTransform(nameof(Transform.LocalPosition));
    public static readonly TrackTarget Rotation = OfTransform(nameof(Transform.LocalRotation));
    public static readonly TrackTarget Scale = OfTransform(nameof(Transform.LocalScale));
    private static readonly TrackTarget _active = new(null, Member.Of(typeof(SceneObject).GetProperty(nameof(SceneObject.Active))!));

    /// <summary>Reads "Active", "Position", "Rotation", "Scale", or "Component.Field" for everything else.</summary>
    public static TrackTarget? Find(string field)
    {
        switch (field)
        {
            case "Active": return _active;
            case "Position": return Position;
            case "Rotation": return Rotation;
            case "Scale": return Scale;
        }
        var dot = field.LastIndexOf('.');
        // The last dot divides class and member, so "A.B.C" asks for member C of class A.B. The
        // list pattern demands exactly one class of that name; none or several give null.
        if (dot < 0 || ComponentClasses.Named(field[..dot]) is not [{ } type]) return null;
        // A member that can't be set is treated like an unknown one, since playing a track means
        // writing to it.
        return MemberTable.Component(type, field[(dot + 1)..]) is { CanSet: true } member ? new TrackTarget(type, member) : null;
    }

    /// <summary>
    /// No component means that the member belongs to the scene object itself, as with "Active".
    /// </summary>
    public object? OwnerOn(SceneObject o) => Component == null ? o : o.Get(Component);

    private static TrackTarget OfTransform(string name) => new(typeof(Transform), Member.Of(typeof(Transform).GetProperty(name)!));
}
