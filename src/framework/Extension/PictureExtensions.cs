namespace ZelkCommons.Extension;

public static class RawImageExtension
{
    /// <summary>Frees a texture that a camera drew into, and clears the image. Any other picture stays.</summary>
    public static void ReleaseRenderTexture(this RawImage image)
    {
        if (image.Texture is not RenderTexture texture) return;
        texture.Release();
        image.Texture = null;
    }
}

public static class Texture2DExtension
{
    /// <summary>The whole picture, with its pivot at the centre.</summary>
    public static Sprite CreateSprite(this Texture texture) => new(texture);
}
