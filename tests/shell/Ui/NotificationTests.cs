/*
 * Follows notifications from their request to their end: queueing, timeouts, swipes, muting,
 * hiding and the lines of text below them. Show requests one through NotificationService, and
 * NotificationManager keeps the panels as children of its object, waiting ones included. Time
 * passes through Seconds and Frames, so the checks depend on the sum of the waits before them.
 */
namespace Noxel.Tests.Shell.Ui;

public class NotificationTests : UiFixture
{
    private static NotificationManager Manager => Get<NotificationManager>();

    /// <summary>
    /// A waiting panel is a child too, so just those that have slid more than 100 below the anchor
    /// count as shown.
    /// </summary>
    private static List<string> Shown => [.. Manager.Object.AllInChildren<UINotification>()
        .Where(notification => ((RectTransform)notification.Transform).AnchoredPosition.Y < -100).Select(notification => Text(notification, "Description"))];

    [Fact]
    public void Notifications_come_one_after_the_other_also_while_the_game_is_paused()
    {
        Clock.TimeScale = 0;
        Show("first", 2);
        Show("#btnOk", 2);
        Seconds(1);
        Assert.Equal(["first"], Shown);
        Seconds(2);
        // Three seconds have passed: the first message had its two and has made way for the
        // second, whose key is translated.
        Assert.Equal(["OK"], Shown);
        Seconds(3);
        Assert.Empty(Manager.Object.Children);
    }

    [Fact]
    public void A_notification_that_waits_too_long_is_dropped()
    {
        Show("first", 21);
        Show("second", 5);
        // Both panels must exist before the long wait, so that the second really spends it in the
        // queue.
        Assert.True(Host.RunUntil(() => Manager.Object.Children.Count == 2, 2));
        Seconds(20.5f);
        Assert.Equal(["first"], Shown);
        Seconds(2);
        // The first has ended after its 21 seconds, and the second would be visible now had it not
        // been dropped.
        Assert.Empty(Shown);
    }

    [Theory]
    [InlineData(0, 300, true)]
    [InlineData(300, 0, true)]
    [InlineData(0, -300, false)]
    public void A_swipe_closes_a_notification_unless_it_goes_down(float x, float y, bool closes)
    {
        // A timeout of 0 keeps the panel open, as the downward case shows, so the swipe alone can
        // close it.
        Show("message", 0);
        Seconds(1);
        var panel = Manager.Object.Children[0];
        var corners = new Vector3[4];
        ((RectTransform)panel.Transform).Corners(corners);
        // Corners 0 and 2 lie opposite each other, and half their sum is the middle of the panel.
        var at = new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
        Hands.MoveTo(at);
        Hands.Press(Key.MouseLeft);
        Frames(2);
        // The pointer moves in four steps with a frame after each, so that the game sees a drag
        // and not a jump.
        for (var step = 1; step <= 4; step++)
        {
            Hands.MoveTo(at + new Vector2(x, y) * step / 4);
            Frames(1);
        }
        Hands.Release(Key.MouseLeft);
        Seconds(1);
        Assert.Equal(closes ? 0 : 1, Manager.Object.Children.Count);
    }

    [Fact]
    public void Muted_notifications_return_later_for_their_full_time()
    {
        Show("message", 2);
        Seconds(1);
        Manager.MuteNotifications("other");
        Seconds(3);
        Assert.Empty(Shown);
        Assert.True(Manager.HasNotification<AlertNotificationPanel>());
        Manager.UnMuteNotifications("other");
        Seconds(1.5f);
        // One of its two seconds was used before the muting. It is still there 1.5 seconds after
        // the return, so its time began anew.
        Assert.Equal(["message"], Shown);
    }

    [Fact]
    public void A_hint_that_is_over_never_appears_after_the_message_before_it()
    {
        Show("message", 2);
        Get<NotificationService>().ShowAlertNotification(AlertNotification.Create("hint").Controller(typeof(SuggestNotificationPanel)).Timeout(2).Get());
        Seconds(1);
        // The hint is still waiting behind the message; hiding it must remove it from the queue
        // and leave the message alone.
        Manager.Hide<SuggestNotificationPanel>();
        Assert.Equal(["message"], Shown);
        Seconds(3);
        Assert.Empty(Shown);
    }

    [Fact]
    public void A_quest_shows_how_far_it_has_come()
    {
        Get<NotificationService>().ShowQuestProgressNotification(QuestProgressNotification.Create(2, 5, "Find the fuses").Get());
        Seconds(1);
        var panel = Scenes.FindFirst<QuestNotificationPanel>()!;
        Assert.Equal(("2/5", "Find the fuses"), (Text(panel, "ProgressLabel"), Text(panel, "Title")));
        Assert.Equal(0.4f, panel.Object.RequireChildRecursive("ProgressBar").Get<Slider>() is { } bar ? bar.Value / bar.Max : 0);
    }

    [Fact]
    public void Texts_stand_below_each_other_in_the_order_in_which_they_appeared()
    {
        var texts = new[] { "first", "second", "third" }.Select(name =>
        {
            var text = new SceneObject(name, true);
            text.Transform.SetParent(Manager.Transform, false);
            var place = (RectTransform)text.Transform;
            (place.AnchorMin, place.AnchorMax, place.Pivot, place.SizeDelta) = (new(0.5f, 1), new(0.5f, 1), new(0.5f, 1), new(600, 40));
            text.Add<Fader>();
            text.Add<TopLine>();
            // The frames between two texts let each take its place before the next appears.
            Frames(2);
            return text;
        }).ToList();
        // The first line begins at 10 and each is 40 high: 10, 50, 90.
        Assert.Equal([10, 50, 90], Tops());
        Show("message", 2);
        Seconds(1);
        var height = ((RectTransform)Manager.Object.AllInChildren<UINotification>()[0].Transform).Rect.Height;
        // An open notification pushes the lines down by its own height.
        Assert.Equal([10 + height, 50 + height, 90 + height], Tops());
        Seconds(3);
        // An invisible text takes no room.
        texts[0].Get<Fader>()!.Opacity = 0;
        Seconds(1);
        Assert.Equal([10, 50], Tops()[1..]);
        texts[0].Get<Fader>()!.Opacity = 1;
        Seconds(1);
        // A text that becomes visible again goes to the end of the order, not back to its old
        // place.
        Assert.Equal([90, 10, 50], Tops());

        // The position is negative below the top edge, so the sign is turned to give a distance
        // from the top.
        List<float> Tops() => texts.ConvertAll(text => MathF.Round(-((RectTransform)text.Transform).AnchoredPosition.Y));
    }

    private static void Show(string message, int timeout) =>
        Get<NotificationService>().ShowAlertNotification(AlertNotification.Create(message).Timeout(timeout).Get());
}
