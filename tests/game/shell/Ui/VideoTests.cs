/*
 * Checks that a video which can't be played ends cleanly. ShowVideo silences the game at once, and
 * when the clip fails, the sound and the screen's interface come back and the overlay hides.
 */
using Engine;
using Noxel.Core.UI.Video;
using Noxel.Settings.Service;
using ZelkUI.Screens.Service;

namespace Noxel.Tests.Shell.Ui;

public class VideoTests : UiFixture
{
    [Fact]
    public void A_video_that_cannot_play_gives_everything_back()
    {
        var videos = Get<VideoManager>();
        // The overlay is created some frames after the manager, and the video needs it.
        Assert.True(Host.RunUntil(() => videos.VideoOverlay != null, 2));
        var ends = new List<bool>();
        videos.OnPlayVideoFinished += ends.Add;
        videos.ShowVideo(VideoClipData.Create("Video/vdNone@embeded"));
        Assert.False(Get<TechSettingsService>().IsSoundEnabled());
        Seconds(1);

        // One entry means that the end is reported once, and false that the video didn't play.
        Assert.Equal([false], ends);
        Assert.True(Get<TechSettingsService>().IsSoundEnabled());
        Assert.True(Get<ScreenStructureManager>().ScreenUiContainer!.Active);
        Assert.False(videos.VideoOverlay!.Object.Active);
    }
}
