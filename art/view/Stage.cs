namespace Noxel.Art;

/// <summary>Puts templates and plain models into the scene, and lamps around those that have none.</summary>
internal static class Stage
{
    public static SceneObject Show(string name)
    {
        if (File.Exists(Path.Combine("content", name + ".template.xml"))) return Assets.Get<Template>(name)!.Create();
        var model = Assets.Get<Model>(name) ?? throw new FileNotFoundException($"There is neither a template nor a model content/{name}.");
        var place = new FilePlace(name, 0);
        var plan = new ObjectPlan(place) { Name = model.Name };
        plan.Components.Add(new ComponentPlan(typeof(Transform), place));
        new ModelPlan(place, Assets.Store!.Surface).Fill(plan, model.Root);
        var o = new TreePlan([plan]).Build()[0];
        o.EnterScene(null);
        return o;
    }

    /// <summary>A grey floor, a warm lamp at the front left, a cold one at the back, and a little ambient light.</summary>
    public static void LightUp(Bounds around)
    {
        var size = around.Size.Length();
        Lighting.Ambient = new Rgba(0.06f, 0.065f, 0.075f);
        Lighting.FogDensity = 0;
        var floor = new SceneObject("Floor").Add<MeshRenderer>();
        floor.Mesh = Mesh.Box(new Vector3(around.Center.X, around.Min.Y - size * 0.05f, around.Center.Z), new Vector3(size * 20, size * 0.1f, size * 20));
        floor.Materials = [new Material("Floor") { Color = new Rgba(0.3f, 0.3f, 0.32f) }];
        Add(new Vector3(-0.8f, 0.9f, 1), new Rgba(1, 0.85f, 0.65f), 0.6f);
        Add(new Vector3(1, 0.6f, -0.8f), new Rgba(0.5f, 0.65f, 1), 0.35f);

        void Add(Vector3 way, Rgba color, float strength)
        {
            var lamp = new SceneObject("Studio").Add<Light>();
            lamp.Transform.Position = around.Center + way * size;
            (lamp.Color, lamp.Range, lamp.Intensity) = (color, size * 4, strength * size * size);
        }
    }

    public static Bounds BoundsOf(SceneObject o)
    {
        var all = o.AllInChildren<Renderer>().Select(renderer => renderer.Bounds).ToList();
        return all.Count == 0 ? default : all.Aggregate((a, b) => a.With(b));
    }

    /// <summary>Two pictures of a thing: from the front and a little above, and from behind.</summary>
    public static IEnumerable<Shot> Around(Bounds thing)
    {
        var far = thing.Size.Length() * 0.9f + 0.05f;
        yield return new Shot("front", thing.Center + Vector3.Normalize(new Vector3(-0.5f, 0.35f, 1)) * far, thing.Center, false, 40);
        yield return new Shot("back", thing.Center + Vector3.Normalize(new Vector3(0.6f, 0.3f, -1)) * far, thing.Center, false, 40);
    }
}
