namespace Engine;

/// <summary>Shows a whole texture, such as a video. Without a texture it draws nothing.</summary>
public class RawImage : Graphic
{
    private Texture? _texture;

    public Texture? Texture
    {
        get => _texture;
        set => Change(ref _texture, value);
    }

    protected override void FillMesh(UiMesh mesh, float pixelsPerUnit)
    {
        if (_texture != null && Rectangle is { } rectangle)
            mesh.Quad(_texture, rectangle.Rect, new Vector2(0, 1), new Vector2(1, 0), DrawnColor);
    }
}
