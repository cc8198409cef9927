namespace Engine;

/// <summary>
/// Shader warm-up: draws each new kind of surface once where nobody sees it. Drivers compile a shader program when it is first
/// used, which halts the game for up to a second.
/// </summary>
internal sealed class Rehearsal
{
    private static readonly CameraPose _nowhere = new(new Vector3(0, -10_000, 0), Quaternion.Identity, 60, 1, 0.05f, 1);
    private static readonly Lamp _torch = new(_nowhere.Position, Vector3.UnitZ, Vector3.One, 1, 60, false, null);

    private static readonly Material _rim = new("outline", MaterialKind.Outline);

    private static readonly UiBatch _letter = new() { Vertices = { default, default, default } };

    private readonly HashSet<Kind> _known = [];
    private readonly Queue<Renderer> _waiting = [];
    private RenderTexture? _monitor;

    /// <summary>What a compiled program depends on. Some drivers even compile one for each <see cref="Shape"/> of picture.</summary>
    private readonly record struct Kind(
        MaterialKind Material, bool Transparent, bool Skinned, bool Mapped, bool Probed, bool Torch, Shape? Main, Shape? Normal);

    private readonly record struct Shape(bool PowerWidth, bool PowerHeight, bool Mipmaps);

    public bool Done => _waiting.Count == 0;

    public void Expect(Renderer renderer) => _waiting.Enqueue(renderer);

    /// <summary>A view that draws the next new kind of surface; null when there is none.</summary>
    public CameraView? Next()
    {
        for (; _waiting.TryPeek(out var renderer); _waiting.Dequeue())
        {
            if (!renderer.Alive || renderer.Mesh == null) continue;
            var view = new CameraView { Pose = _nowhere, LayerMask = ~0, Flashlight = -1, Rehearsed = true };
            var item = view.Take();
            item.Fill(renderer, Vector3.Zero);
            if (!renderer.Running) item.Probed = renderer.LightmapIndex < 0;
            else if (renderer.LightmapIndex < 0) DrawSystem.Current?.Probe(item, renderer.Bounds.Center);
            view.Items.Add(item);
            view.Writing.Add((_letter, item));
            view.Target = MonitorOf(renderer);
            if (IsNew(item, torch: false) || view.Target is { Uploaded: null })
            {
                // The thing may get an outline when the player looks at it, so warm that up, too.
                item.Materials = [.. renderer.Materials, _rim];
                return view;
            }
            if (IsNew(item, torch: true))
            {
                view.ShadowItems.Add(item);
                view.Lamps.Add(_torch);
                view.Flashlight = 0;
                return view;
            }
            if (view.Target is not { } monitor) continue;
            item.Materials = [.. renderer.Materials.Select(material => new Material(material.Name, material.Kind) { Main = monitor, Normal = material.Normal })];
            if (IsNew(item, torch: false)) return view;
        }
        return null;
    }

    /// <summary>A picture that stands in for the one that a camera will draw onto this surface. Null for surfaces that aren't monitors.</summary>
    private RenderTexture? MonitorOf(Renderer renderer) =>
        renderer.Materials.FirstOrDefault(static material => material.Main?.Live != null)?.Main is { } still
            ? _monitor ??= new RenderTexture(still.Width, still.Height)
            : null;

    private bool IsNew(DrawItem item, bool torch)
    {
        var isNew = false;
        foreach (var material in item.Materials)
        {
            // Only lit surfaces have a program for each kind of light.
            var lit = material.Kind == MaterialKind.Lit;
            isNew |= _known.Add(new Kind(material.Kind, material.Transparent, item.JointCount > 0, lit && item.Renderer.LightmapIndex >= 0, lit && item.Probed,
                lit && torch, ShapeOf(material.Main), ShapeOf(material.Normal)));
        }
        return isNew;
    }

    private static Shape? ShapeOf(Texture? texture) =>
        texture == null ? null : new Shape(BitOperations.IsPow2(texture.Width), BitOperations.IsPow2(texture.Height), texture.Mipmaps);
}
