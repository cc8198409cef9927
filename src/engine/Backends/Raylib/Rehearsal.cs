namespace Engine;

/// <summary>
/// Shader warm-up: draws each new kind of surface once where nobody sees it. Programs are compiled when they are first
/// drawn with, which halts the game for up to a second.
/// </summary>
internal sealed class Rehearsal
{
    private static readonly CameraPose Nowhere = new(new Vector3(0, -10_000, 0), Quaternion.Identity, 60, 1, 0.05f, 1);
    private static readonly Lamp Torch = new(Nowhere.Position, Vector3.UnitZ, Vector3.One, 1, 60, false, null);

    private static readonly UiBatch Letter = new() { Vertices = { default, default, default } };

    private readonly HashSet<Kind> _known = [];
    private readonly Queue<Renderer> _waiting = [];

    /// <summary>What a compiled program depends on; some drivers make one for each shape of picture.</summary>
    private readonly record struct Kind(
        MaterialKind Material, bool Transparent, bool Skinned, bool Mapped, bool Probed, bool Torch, Shape? Main, Shape? Normal);

    private readonly record struct Shape(bool PowerWidth, bool PowerHeight, bool Mipmaps);

    public bool Done => _waiting.Count == 0;

    public void Expect(Renderer renderer) => _waiting.Enqueue(renderer);

    /// <summary>A look at the next new kind of surface; null when there is none.</summary>
    public CameraView? Next()
    {
        for (; _waiting.TryPeek(out var renderer); _waiting.Dequeue())
        {
            if (!renderer.Alive || renderer.Mesh == null) continue;
            var view = new CameraView { Pose = Nowhere, LayerMask = ~0, Flashlight = -1 };
            var item = view.Take(0);
            item.Fill(renderer, Vector3.Zero);
            if (!renderer.Running) item.Probed = renderer.LightmapIndex < 0;
            else if (renderer.LightmapIndex < 0) DrawSystem.Current?.Probe(item, renderer.Bounds.Center);
            view.Items.Add(item);
            view.Writing.Add((Letter, item));
            if (IsNew(item, torch: false)) return view;
            if (!IsNew(item, torch: true)) continue;
            view.ShadowItems.Add(item);
            view.Lamps.Add(Torch);
            view.Flashlight = 0;
            return view;
        }
        return null;
    }

    private bool IsNew(DrawItem item, bool torch)
    {
        var isNew = false;
        foreach (var material in item.Renderer.Materials)
        {
            isNew |= _known.Add(new Kind(material.Kind, material.Transparent, item.JointCount > 0, item.Renderer.LightmapIndex >= 0, item.Probed, torch,
                ShapeOf(material.Main), ShapeOf(material.Normal)));
        }
        return isNew;
    }

    private static Shape? ShapeOf(Texture? texture) =>
        texture == null ? null : new Shape(BitOperations.IsPow2(texture.Width), BitOperations.IsPow2(texture.Height), texture.Mipmaps);
}
