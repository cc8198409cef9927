namespace Engine;

/// <summary>A picture that a camera draws into.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height) : base(width, height) => Mipmaps = false;

    internal bool Released { get; private set; }

    /// <summary>Frees the graphics memory. The picture stays black from then on.</summary>
    public void Release() => Released = true;
}
