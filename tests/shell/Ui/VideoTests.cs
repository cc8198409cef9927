/*
 * Plays videos through the video manager and checks what happens around them: the finish event,
 * the sound setting, the music and the visibility of the interface. The tests differ in when the
 * video starts, either once the overlay has loaded or before that. A finish event carries a flag,
 * true for the film that played to its end and false for a clip that could not play.
 */
namespace Noxel.Tests.Shell.Ui;

public class VideoTests : UiFixture
{
    /// <summary>
    /// Adds a short film to a copy of the content: 20 frames at a rate of 10 last 2 seconds. The
    /// waiting times in these tests follow from that length.
    /// </summary>
    protected override string ContentFolder => ContentCopy.Make(Path.Combine(DataFolder, "content"), "Embeded/film.video.xml",
        "<video rate=\"10\" frames=\"20\"><picture texture=\"Embeded/UI/txWindowIcon\"/></video>");

    [Fact]
    public void After_a_video_that_cannot_play_sound_and_interface_are_back()
    {
        var videos = Get<VideoManager>();
        Assert.True(Host.RunUntil(() => videos.VideoOverlay != null, 2));
        var ends = new List<bool>();
        videos.OnPlayVideoFinished += ends.Add;
        videos.ShowVideo(VideoClipData.Create("Video/vdNone@embeded"));
        Assert.False(Get<TechSettingsService>().IsSoundEnabled());
        Seconds(1);

        Assert.Equal([false], ends);
        Assert.True(Get<TechSettingsService>().IsSoundEnabled());
        Assert.True(Get<ScreenStructureManager>().ScreenUiContainer!.Active);
        Assert.False(videos.VideoOverlay!.Object.Active);
    }

    [Fact]
    public void A_video_that_is_shown_before_the_overlay_has_loaded_waits_for_it()
    {
        var videos = Get<VideoManager>();
        Assert.Null(videos.VideoOverlay);
        // Shown while the overlay is still null and before the listener is added. The listener
        // still hears the end, since playing cannot begin until the overlay is there. Three
        // seconds leave one for loading beside the film's two.
        videos.ShowVideo(VideoClipData.Create("film@embeded"));
        var ends = new List<bool>();
        videos.OnPlayVideoFinished += ends.Add;
        Seconds(3);
        Assert.Equal([true], ends);
    }

    [Fact]
    public void Music_that_is_still_loading_when_a_video_starts_waits_for_its_end()
    {
        var videos = Get<VideoManager>();
        Assert.True(Host.RunUntil(() => videos.VideoOverlay != null, 2));
        // The video starts before a frame has run, so the music is requested but not yet playing.
        // One second later the film is still on and all speakers are silent; after three seconds
        // it has ended and one plays.
        Get<MusicService>().PlayMusic(MusicPrefabs.GAME_THEME);
        videos.ShowVideo(VideoClipData.Create("film@embeded"));
        Seconds(1);
        var speakers = Get<AudioService>().Object.AllInChildren<SoundSource>();
        Assert.DoesNotContain(speakers, speaker => speaker.Playing);
        Seconds(2);
        Assert.Contains(speakers, speaker => speaker.Playing);
    }

    [Fact]
    public void The_end_of_one_video_may_start_the_next()
    {
        var videos = Get<VideoManager>();
        Assert.True(Host.RunUntil(() => videos.VideoOverlay != null, 2));
        var (ends, subtitles) = (0, new List<string>());
        videos.OnPlayVideoFinished += _ =>
        {
            // Starts the next video from inside the finish event of the first. The count keeps the
            // second end from starting a third.
            if (++ends == 1) videos.ShowVideo(VideoClipData.Create("film@embeded").TimeEvent(0, () => subtitles.Add("c")));
        };
        videos.ShowVideo(VideoClipData.Create("film@embeded").TimeEvent(0, () => subtitles.Add("a")).TimeEvent(1000, () => subtitles.Add("b")));
        Seconds(0.5f);
        Assert.Equal(["a"], subtitles);
        // Now 3 seconds have passed: the first film ended after about 2, so the second is about
        // halfway through. Hence one end so far and a video still playing.
        Seconds(2.5f);
        Assert.Equal(["a", "b", "c"], subtitles);
        Assert.Equal((1, true), (ends, videos.VideoOverlay!.IsPlaying));
        // Hiding a playing video raises the finish event as well, which brings the count to 2.
        videos.HideVideo();
        Assert.Equal(2, ends);
        Assert.True(Get<ScreenStructureManager>().ScreenUiContainer!.Active);
    }
}
