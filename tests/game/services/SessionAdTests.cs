using Ad.Service;
using Engine;
using Noxel.Advert;
using Noxel.Descriptor;
using Noxel.Session.Service;
using Noxel.Tests.World;
using ZelkCommons.Configurations;
using ZelkCommons.Util;

namespace Noxel.Tests.Services;

public class SessionAdTests() : LevelFixture("")
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_long_game_halts_for_an_advert_unless_the_player_needs_none(bool allFree)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse("<config probabilityPageAd='1'><ad projectId='local'/></config>"));
        Config.Init(configuration);
        Get<IAdService>().Init(Config.AdConfig, "1", appKeyEnabled: true);
        Session.AllFree = allFree;
        Get<DescriptorCollection<SessionAdDescriptor>>().Require("normal").Cooldown = 20;
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, false));
        Seconds(19);
        Assert.Equal(1, Clock.TimeScale);
        Seconds(2);
        Assert.Equal(allFree ? 1 : 0, Clock.TimeScale);
        if (allFree) return;
        Hands.Click(Scenes.Find("pfAdInterstitialDialog")!.InChildren<Button>()!.Object);
        Seconds(1);
        Assert.Equal(1, Clock.TimeScale);
    }
}
