/*
 * Tests the clearing of old files and the loading of pictures on real files below the fixture's
 * data folder, with free space simulated from the number of files.
 */
namespace Framework.Tests.Util;

public class FileUtilsTests : HostFixture
{
    private string Folder => Path.Combine(DataFolder, "old", "files");

    /// <summary>
    /// Three files leave 150 free, so 100 needs no deletion. 250 needs two files gone. 300 needs
    /// the folder empty, and the last file goes although keep is 1. 999 can't be reached, so the
    /// result is false with nothing left.
    /// </summary>
    [Theory]
    [InlineData(3, 100, true, 3)]
    [InlineData(1, 250, true, 1)]
    [InlineData(1, 300, true, 0)]
    [InlineData(1, 999, false, 0)]
    public void Old_files_go_first_while_space_is_short(int keep, long wanted, bool enough, int left)
    {
        for (var i = 0; i < 3; i++)
        {
            var file = Path.Combine(Folder, i.ToString());
            FileUtils.SaveFile(file, [1]);
            // File "2" gets the newest time, so it must be the one that survives.
            File.SetLastWriteTimeUtc(file, new DateTime(2020, 1, 1 + i, 0, 0, 0, DateTimeKind.Utc));
        }
        // Pretends that each file takes 50 bytes.
        long FreeSpace() => 300 - 50 * Directory.GetFiles(Folder).Length;
        Assert.Equal(enough, FileUtils.ClearOldFiles(Folder, keep, wanted, FreeSpace));
        Assert.Equal(left, Directory.GetFiles(Folder).Length);
        if (left == 1) Assert.True(File.Exists(Path.Combine(Folder, "2")));
    }

    [Fact]
    public void Pictures_are_saved_and_read_again()
    {
        var file = Path.Combine(Folder, "picture.png");
        FileUtils.SaveFile(file, new Sprite(new Texture(1, 1, [10, 20, 30, 255])));
        Assert.Equal([10, 20, 30, 255], FileUtils.LoadSprite(file)!.Texture.Pixels);
        File.WriteAllText(file, "no picture");
        Assert.Null(FileUtils.LoadSprite(file));
        Assert.Null(FileUtils.LoadTexture(file + ".none"));
        Assert.True(FileUtils.GetFreeSpace() > 0);
    }
}
