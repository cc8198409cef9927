namespace Engine;

/// <summary>The joints that bend a mesh. The mesh's bone numbers are indices into <see cref="Joints"/>.</summary>
public sealed record ModelSkin(IReadOnlyList<ModelNode> Joints, IReadOnlyList<Matrix4x4> InverseBind);
