namespace Engine;

/// <summary>All kinds of assets that can be loaded by name. A new kind needs only a line here.</summary>
internal static class AssetKinds
{
    private static readonly Dictionary<Type, AssetKind> _kinds = new AssetKind[]
    {
        new(typeof(Template), [Engine.Template.Ending], file => file.Store.Template(file)),
        new(typeof(Texture), [".png", ".jpg"], file => Texture.FromFile(file.FullPath)),
        new(typeof(RenderTexture), [".png"], ReadTarget),
        new(typeof(Sprite), [".png", ".jpg"], ReadSprite),
        new(typeof(Material), [".material.xml"], ReadMaterial),
        new(typeof(PostProfile), [".post.xml"], file => file.Store.Xml(file) is { } xml ? PostProfile.Read(file.Name, xml) : null),
        new(typeof(VideoClip), [".video.xml"], ReadVideo),
        new(typeof(AudioClip), [".ogg", ".wav"], file => AudioClip.FromFile(file.FullPath)),
        new(typeof(Model), [".glb"], file => Model.Read(file.FullPath)),
        new(typeof(Mesh), [".glb"], ReadMesh),
        new(typeof(AnimationClip), [".clip.xml", ".glb"], ClipReader.Read),
        new(typeof(AnimatorController), [".animator.xml"], ControllerReader.Read),
        new(typeof(TextAsset), [".xml", ".txt", ".json"], file => new TextAsset(file.Name, file.ReadText())),
    }.ToDictionary(kind => kind.Type);

    public static AssetKind Template => _kinds[typeof(Template)];

    public static AssetKind? Of(Type type) => _kinds.GetValueOrDefault(type);

    /// <summary>Reads the asset of this type that another asset names.</summary>
    public static T? Named<T>(AssetFile from, string name) where T : class =>
        Of(typeof(T)) is { } kind && from.Store.FindNamed(kind, name) is { } file ? from.Store.Get(kind, file) as T : null;

    /// <summary>A ".sprite.xml" beside the picture can set the sprite's borders and density.</summary>
    private static Sprite? ReadSprite(AssetFile file)
    {
        if (file.Store.Get(_kinds[typeof(Texture)], file) is not Texture texture) return null;
        var sprite = new Sprite(texture) { Name = file.Name };
        var facts = file with { Path = file.AssetPath + ".sprite.xml", Ending = ".sprite.xml" };
        if (!File.Exists(facts.FullPath) || file.Store.Xml(facts) is not { } xml) return sprite;
        var values = new Attributes(facts, xml);
        (sprite.Border, sprite.Density) = (values.Value("border", Vector4.Zero), values.Value("density", 1f));
        values.End();
        return sprite;
    }

    /// <summary>A camera that draws into a render texture with the name of a picture is shown on every surface with that picture.</summary>
    private static RenderTexture? ReadTarget(AssetFile file) => file.Store.Get(_kinds[typeof(Texture)], file) is Texture still
        ? still.Live ??= new RenderTexture(still.Width, still.Height) { Name = file.Name } : null;

    private static Material? ReadMaterial(AssetFile file) =>
        file.Store.Xml(file) is { } xml ? Material.Read(file.Name, xml, name => Named<Texture>(file, name)) : null;

    private static VideoClip? ReadVideo(AssetFile file) =>
        file.Store.Xml(file) is { } xml ? VideoClip.Read(file.Name, xml, name => Named<Texture>(file, name), name => Named<AudioClip>(file, name)) : null;

    /// <summary>The mesh of one node of a model file.</summary>
    private static Mesh? ReadMesh(AssetFile file)
    {
        var model = file.Store.Get(_kinds[typeof(Model)], file with { Part = "" }) as Model;
        if (model?.Find(file.Part)?.Mesh is { } mesh) return mesh;
        if (model != null) file.Report(0, $"The model has no mesh \"{file.Part}\".");
        return null;
    }
}
