/*
 * Checks that pictures survive encoding and decoding, that other bytes give null, and that the
 * levels for the graphics card match the pixels.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

public class TextureTests
{
    [Fact]
    public void A_picture_survives_its_file()
    {
        byte[] pixels = [255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 9, 8, 7, 255, 1, 2, 3, 255, 4, 5, 6, 0];
        var read = Texture.Decode(new Texture(3, 2, pixels).Png());
        Assert.NotNull(read);
        Assert.Equal((3, 2), (read.Width, read.Height));
        Assert.Equal(pixels, read.Pixels);
    }

    /// <summary>
    /// The last case has only the first four bytes of the PNG signature. Latin1 turns each
    /// character into one byte, so 0x89 arrives unchanged.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("plain text that is no picture at all")]
    [InlineData("\u0089PNG")]
    public void Other_bytes_are_no_picture(string text) =>
        Assert.Null(Texture.Decode(System.Text.Encoding.Latin1.GetBytes(text)));

    [Fact]
    public void A_file_is_only_decoded_when_its_pixels_are_asked_for()
    {
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, new Texture(2, 1, [1, 2, 3, 255, 4, 5, 6, 255]).Png());
        var texture = Texture.FromFile(path)!;
        // The size is asked for before the pixels, and the file stays until both have been read.
        Assert.Equal((2, 1), (texture.Width, texture.Height));
        Assert.Equal([1, 2, 3, 255, 4, 5, 6, 255], texture.Pixels);
        File.Delete(path);
    }

    [Fact]
    public void The_graphics_card_gets_a_picture_with_its_mipmaps()
    {
        // 3 x 3, without opacity.
        const string Png = "iVBORw0KGgoAAAANSUhEUgAAAAMAAAADCAIAAADZSiLoAAAAJklEQVR42mPgYPgvwPCfkZGRQSLlv0LqbyYmJgZmZmYWFhZWVlYAZgMFPxKBohoAAAAASUVORK5CYII=";
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, Convert.FromBase64String(Png));
        var texture = Texture.FromFile(path)!;
        texture.Expect();
        using var levels = texture.TakeLevels()!;
        var pixels = MemoryMarshal.AsBytes(levels.Pixels).ToArray();
        // Halving 3 x 3 and rounding down gives 1 x 1, hence two levels: 9 pixels in 36 bytes,
        // then one pixel in 4.
        Assert.Equal((3, 3, 2), (levels.Width, levels.Height, levels.Count));
        // Must come after the first TakeLevels, because reading Pixels brings them into memory and
        // TakeLevels then returns null.
        Assert.Equal(texture.Pixels, pixels[..36]);
        Assert.Equal([8, 0, 255, 255, 16, 0, 255, 255], pixels[..8]);
        // The mean of the four pixels at the top left.
        Assert.Equal([20, 50, 254, 255], pixels[36..]);
        // Once the pixels are in memory they may have been changed, so the file is not read again.
        Assert.Null(texture.TakeLevels());
        File.Delete(path);
    }
}
