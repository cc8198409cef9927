/*
 * Plays a small film made of two pictures and checks its frame, picture and events against the
 * time given to each frame.
 */
namespace Engine.Tests;

public class VideoTests : HostFixture
{
    [Fact]
    public void A_video_shows_its_pictures_by_the_clock_also_while_the_game_is_paused()
    {
        Directory.CreateDirectory(ContentFolder);
        foreach (var shade in (byte[])[10, 20])
            File.WriteAllBytes(Path.Combine(ContentFolder, $"{shade}.png"), new Texture(1, 1, [shade, shade, shade, 255]).Png());
        File.WriteAllText(Path.Combine(ContentFolder, "film.video.xml"),
            "<video rate=\"10\" frames=\"8\"><picture texture=\"10\"/><picture texture=\"20\" from=\"5\"/></video>");
        // The files are written first, so that the new host finds them when it starts.
        Restart();
        var (starts, failures) = (0, new List<string>());
        var player = new SceneObject("film").Add<VideoPlayer>();
        player.Started += () => starts++;
        player.Failed += failures.Add;
        player.Prepare();
        // Preparing without a clip reports one failure through the event.
        Assert.Single(failures);

        player.Clip = Assets.Get<VideoClip>("film");
        player.Prepare();
        Assert.True(player.Prepared);
        Clock.TimeScale = 0;
        player.Play();
        Assert.Equal(-1, player.Frame);
        Host.Frame(0.2);
        Host.Frame(0.25);
        // 0.45 seconds at 10 frames a second are frame 4, and the second picture begins at 5. The
        // game's clock stands still, so real time drives the film.
        Assert.Equal((4L, (byte)10, 1), (player.Frame, player.Texture.Pixels[0], starts));
        Host.Frame(0.1);
        Assert.Equal((5L, (byte)20), (player.Frame, player.Texture.Pixels[0]));
        Assert.True(player.Playing);
        Host.Frame(1);
        // The film stops on its last frame, 7 of 0 to 7, and Started was raised only once.
        Assert.Equal((7L, false, 1), (player.Frame, player.Playing, starts));
    }
}
