/*
 * Checks the warnings about the monster that a hint carries, and the sign for stairs on the way.
 * Ask sets up a fresh hint with the player, the tool and the monster at given places; Said asks
 * for the hint again and reads the warning from its panel. Said alone therefore repeats the
 * current hint, which is how the tests see whether a warning is kept.
 */
namespace Noxel.Tests.Level.Hints;

public sealed class WarningTests : QuietNightFixture
{
    private static readonly Vector3 _bed = new(-4.5f, 3.3f, -4.6f), _wineCellar = new(-4.6f, -2.25f, -4.25f), _parlour = new(-3.72f, 0.45f, -5.26f);

    [Fact]
    public void A_hint_says_when_the_monster_is_where_it_leads()
    {
        var monster = House.Monster;
        // Without its brain the monster stays where the test puts it.
        monster.Object.Get<MonsterGameBrain>()!.Active = false;
        monster.Object.Active = true;
        // The hint doesn't mention a monster on a floor that the way doesn't touch, or far from the way.
        Assert.Equal("#hint_monsterBelow", Ask(_bed, _wineCellar, new(-6, -3, -4.5f)));
        Assert.Null(Ask(_bed, _wineCellar, new(-16.5f, 0, -10.8f)));
        Assert.Null(Ask(_bed, _parlour, new(-16.5f, 0, -10.8f)));
        Assert.Equal("#hint_monsterNear", Ask(new(-10.7f, 0, -5), _parlour, new(-6.3f, 0, -3.5f)));
        Assert.Equal("#hint_monsterAbove", Ask(new(-10.7f, 0, -5), _bed, new(-5.5f, 3.3f, -5.5f)));

        // By asking again, the player doesn't learn where the monster has gone.
        monster.Spawn(new Position(-16.5f, 0, -10.8f));
        // The monster is far away by now, yet the repeated hint keeps its old warning. Only after
        // 3050 more frames is its place looked at again.
        Assert.Equal("#hint_monsterAbove", Said());
        Run.Frames(61 * 50);
        Assert.Null(Said());

        Assert.Equal("#hint_monsterAbove", Ask(new(-10.7f, 0, -5), _bed, new(-5.5f, 3.3f, -5.5f)));
        monster.Spawn(new Position(-16.5f, 0, -10.8f));
        // Renewing the hint drops the kept warning without that delay.
        Get<SuggestHandlerManager>().Renew();
        Assert.Null(Said());
    }

    [Theory]
    [InlineData(-10.7f, -11.6f, true)]
    [InlineData(-3.7f, -5.2f, false)]
    public void The_way_tells_of_stairs_before_the_player_stands_on_them(float x, float z, bool near)
    {
        // Both cases start on the same floor with the same goal below, so only the distance to the
        // stairs differs.
        House.Player!.SetPosition(new Position(x, 0, z));
        Get<SuggestPathService>().DisplayPath(House.Player.Object, _wineCellar);
        Run.Frames(5);
        Assert.Equal(near, House.Player.Object.RequireChildRecursive("StairsDown", includeNotActive: true).Active);
    }

    private string? Ask(Vector3 player, Vector3 tool, Vector3 monster)
    {
        // Each call asks for another hint than the last one.
        var repository = Get<SuggestRuleRepository>();
        // Switching between two ways makes the hint a new one, for which no earlier warning is
        // kept.
        var (way, wanted) = repository.GetCurrentRuleId() == "pump" ? ("mainDoor", "pfNailPuller") : ("pump", "pfBelt");
        repository.Delete();
        repository.SetCurrentRule(way, 0);
        // Step 0 is marked as done so that the hint goes on to the wanted tool.
        repository.AddStep(way, 0);
        House.GetToolById(wanted, onlyActive: false)!.Transform.Position = tool;
        House.Player!.SetPosition(new Position(player.X, player.Y, player.Z));
        House.Monster.Spawn(new Position(monster.X, monster.Y, monster.Z));
        return Said();
    }

    private string? Said()
    {
        Get<SuggestService>().MakeSuggest();
        Run.Frames(60);
        var text = Scenes.FindFirst<SuggestNotificationPanel>()!.Object.InChildren<UILabel>()!.Text;
        // The warning is the end of the translated text, so each key is translated before
        // comparing. The result is null if none fits.
        return new[] { "#hint_monsterBelow", "#hint_monsterAbove", "#hint_monsterNear" }.FirstOrDefault(warning => text.EndsWith(Get<L10nService>().Message(warning), StringComparison.Ordinal));
    }
}
