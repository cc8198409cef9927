/*
 * Writes vectors as three bare floats and rotations as four, without names or a count. Reading and
 * writing must therefore keep the same order of components, and the reads rely on C# evaluating
 * arguments from left to right.
 */
namespace DereDud.Serialization;

public sealed class Vector3Serializer : IExternalSerializer
{
    public object ReadInput(Type type, MessageInput input) => new Vector3(input.ReadFloat(), input.ReadFloat(), input.ReadFloat());

    public void WriteOutput(object value, MessageOutput output)
    {
        var vector = (Vector3)value;
        output.WriteFloat(vector.X);
        output.WriteFloat(vector.Y);
        output.WriteFloat(vector.Z);
    }
}

public sealed class QuaternionSerializer : IExternalSerializer
{
    public object ReadInput(Type type, MessageInput input) =>
        new Quaternion(input.ReadFloat(), input.ReadFloat(), input.ReadFloat(), input.ReadFloat());

    public void WriteOutput(object value, MessageOutput output)
    {
        var rotation = (Quaternion)value;
        output.WriteFloat(rotation.X);
        output.WriteFloat(rotation.Y);
        output.WriteFloat(rotation.Z);
        output.WriteFloat(rotation.W);
    }
}
