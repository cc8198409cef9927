/*
 * Follows tools through taking, selecting, using, dropping and destroying, as the player's Tools
 * and the SessionInventoryManager see them. A tool has two traces that must agree: its slot in the
 * inventory, and the parent of its scene object, which is the hand, the storage or the container
 * of things lying in the house. Many tests start to listen only after their preparations, so that
 * the list of events holds just the step under test. Time matters for tools with an animation and
 * for falling ones, so the tests let frames or seconds pass before they look.
 */
namespace Noxel.Tests.Level.World.Tools;

public class ToolTests() : RoomFixture("""
    <object name="pfPadlock"><Transform position="0 1 1"/><LockModel ToolUseState="unlock" ToolType="padlockKey" ToolId="pfExitKey"/></object>
    <object name="pfLock2"><LockModel ToolUseState="unlock" ToolType="padlockKey" ToolId="pfSlowKey"/></object>
    <object name="pfChain"><ChainModel ToolUseState="broken" ToolType="pliers" ToolId="pfPliers"/></object>
    <object name="pfSlowKey">
      <ToolModel ObjectType="TOOL" ToolType="padlockKey" ToolId="pfSlowKey" ApplyToTarget="false" DestroyAfterUse="true" HasAnimation="true" AnimationName="Turn"/>
      <Animator controller="Test/acSlowKey"/>
      <ToolAnimationComponent/>
      <MeshRenderer/>
    </object>
    <object name="pfSeed">
      <GroundToolModel ObjectType="GROUND_TOOL" ToolId="pfSeed" PhantomPrefabName="Test/pfPhantom@embeded" ObjectTypeToCreate="MONSTER_TRAP" InteractObjectName="pfPot" InteractObjectDistance="1"/>
    </object>
    <object name="pfPot"><Transform position="0 0 1"/></object>
    """)
{
    private static SceneObject Hand => House.RequireGameObjectByName("ToolContainer");
    private static SceneObject Storage => House.RequireGameObjectByName("sessionInventoryContainer");

    /// <summary>
    /// C# runs this initialiser before the base constructor, so the templates are already there if
    /// the fixture reads them while it is being built. The keys match the names under Test/ in the
    /// scene above and in the animator. The key's clip lasts 1 second; its events hide the key at
    /// the start and show it again at 0.9.
    /// </summary>
    protected override IReadOnlyDictionary<string, string> Templates { get; } = new Dictionary<string, string>
    {
        ["pfPhantom"] = """<object name="pfPhantom"/>""",
        ["acSlowKey.animator.xml"] = """
            <animator start="Rest">
              <param name="Use" kind="trigger"/>
              <state name="Rest"/>
              <state name="Turn" clip="Test/clTurn" loop="false"><event at="0" call="HideTool"/><event at="0.9" call="ShowTool"/></state>
              <go from="*" to="Turn" when="Use"/>
            </animator>
            """,
        ["clTurn.clip.xml"] = """<clip length="1" loop="false"><track path="" field="Position"><key t="0" v="0 0 0"/><key t="1" v="0 0 0"/></track></clip>""",
    };

    /// <summary>
    /// The use takes effect only when the key's animation is through. After 0.7 seconds the 1
    /// second clip is still running at normal speed, so the lock is closed; during the chase it has
    /// already finished.
    /// </summary>
    [Theory]
    [InlineData(MonsterState.PATROLLING, false)]
    [InlineData(MonsterState.CHASING_PLAYER, true)]
    public void The_player_uses_tools_faster_while_the_monster_hunts_him(MonsterState state, bool done)
    {
        House.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, state));
        var key = Thing<IToolController>("pfSlowKey");
        Tools.Take(key);
        Tools.Use(Thing<IToolUsable>("pfLock2"));
        Seconds(0.7f);
        Assert.Equal(done ? ObjectState.UNLOCK : ObjectState.CLOSE, Thing<StateObjectController>("pfLock2").ObjectState);
    }

    [Fact]
    public void Three_tools_fit_and_a_fourth_takes_the_place_of_the_one_in_hand()
    {
        var (hammer, pliers, saw) = (Taken("hammer"), Taken("pliers"), Taken("handSaw"));
        Assert.Same(saw, Tools.Tool);
        // Only the tool taken last is in the hand. The earlier ones keep their slots but hang in
        // the storage, with their renderers off.
        Assert.Equal((Hand, Storage, Storage), (saw.Target.Parent, pliers.Target.Parent, hammer.Target.Parent));
        Assert.False(hammer.Target.InChildren<Renderer>()!.Enabled);

        // The pliers are chosen because they are in the middle slot: the key must then land
        // between hammer and saw, which shows that it takes over the slot in hand and not the
        // first or last one.
        Tools.Select(pliers);
        var events = Heard(Tools);
        var key = Taken("exitKey");
        // The order is part of the contract: the old tool is out of the pocket before the new one
        // is reported as taken.
        Assert.Equal([ToolEvent.DROPPED, ToolEvent.CROWDED_OUT, ToolEvent.TOOK], events);
        Assert.Equal([hammer, key, saw], Get<SessionInventoryManager>().Slots.Select(slot => slot.Tool));
        Assert.Equal((Hand, House.InteractGameObjectsContainer), (key.Target.Parent, pliers.Target.Parent));
    }

    [Fact]
    public void With_full_pockets_and_an_empty_hand_the_first_pocket_is_emptied()
    {
        var (hammer, pliers, saw) = (Taken("hammer"), Taken("pliers"), Taken("handSaw"));
        // With nothing selected there is no tool in hand to swap, so the hammer in the first slot
        // has to go.
        Get<SessionInventoryManager>().Selected = null;
        var key = Taken("exitKey");
        Assert.Equal([key, pliers, saw], Get<SessionInventoryManager>().Slots.Select(slot => slot.Tool));
        Assert.Equal((key, House.InteractGameObjectsContainer), (Tools.Tool, hammer.Target.Parent));
    }

    [Fact]
    public void A_dropped_tool_falls_is_heard_once_and_can_be_taken_again()
    {
        var (hammer, pliers) = (Taken("hammer"), Taken<DefaultToolObjectController>("pliers"));
        var events = Heard(House);
        IToolController? inHand = null;
        // Reads the hand during the event, not after Drop has returned, and so pins down when the
        // next tool moves up.
        Tools.AddListener<ToolEvent>(ToolEvent.DROPPED, _ => inHand = Tools.Tool);
        Tools.Drop();
        // Listeners that draw the pockets must already see the next tool in the hand.
        Assert.Same(hammer, inHand);
        Assert.Equal(Hand, hammer.Target.Parent);
        Seconds(2);
        Assert.Single(events, NoizeEvent.SOUNDED);
        // After two seconds the pliers must lie at most 10 centimetres above the floor, and be
        // reachable from there.
        Assert.InRange(pliers.Transform.Position.Y, 0, 0.1f);
        Assert.True(pliers.IsReachable(1));
        Tools.Take(pliers);
        Seconds(0.5f);
        Assert.Equal(Hand, pliers.Target.Parent);
        // The list still holds the one sound of the fall, so picking the tool up added none.
        Assert.Single(events, NoizeEvent.SOUNDED);
    }

    [Fact]
    public void A_tool_that_a_thing_refuses_stays_in_the_hand_and_one_that_is_used_up_is_gone()
    {
        var (pliers, key) = (Taken("pliers"), Taken("exitKey"));
        var (padlock, chain) = (Thing<DefaultToolInteractController>("pfPadlock"), Thing<DefaultToolInteractController>("pfChain"));
        var events = Heard(Tools);
        // The chain asks for pliers while the key is in hand. The refusal must leave no trace,
        // neither an event nor a change of tool.
        Tools.Use(chain);
        Assert.Same(key, Tools.Tool);
        Assert.Empty(events);

        Use(padlock);
        Assert.Equal(ObjectState.UNLOCK, padlock.ObjectState);
        Assert.Equal([ToolEvent.BEGUN, ToolEvent.DESTROYED, ToolEvent.USED], events);
        Frames(1);
        // With onlyActive off, a key that was merely hidden would still be found, so null means
        // that it is really gone.
        Assert.Null(House.GetToolById("pfExitKey", onlyActive: false));

        // The pliers moved up by themselves when the key was destroyed. Opening the chain doesn't
        // use them up, unlike the key.
        Assert.Same(pliers, Tools.Tool);
        Use(chain);
        Assert.Equal(ObjectState.BROKEN, chain.ObjectState);
        Assert.Same(pliers, Tools.Tool);
    }

    [Fact]
    public void A_key_with_a_slow_animation_opens_the_lock_before_it_is_destroyed()
    {
        var (key, padlock) = (Thing<DefaultToolObjectController>("pfSlowKey"), Thing<DefaultToolInteractController>("pfLock2"));
        Tools.Take(key);
        Tools.Use(padlock);
        // The second use comes while the first is still running and must not disturb it.
        Tools.Use(padlock);
        Seconds(0.5f);
        // Half a second is the middle of the clip: the use has begun, the lock hasn't opened yet,
        // and the event at 0 has hidden the key.
        Assert.Equal((ObjectState.CLOSE, true), (padlock.ObjectState, key.ToolUsed));
        Assert.False(key.Object.Get<Renderer>()!.Enabled);

        // The player takes another tool meanwhile. It must stay in his hand when the key is destroyed.
        var hammer = Taken("hammer");
        Assert.False(key.ToolUsed);
        // Together with the half second above this makes 1.5, enough for the 1 second clip to end
        // though the key is no longer in hand.
        Seconds(1);
        Assert.Equal(ObjectState.UNLOCK, padlock.ObjectState);
        Assert.Same(hammer, Tools.Tool);
        // OfType also leaves out empty slots, which are null, so the hammer must be the only tool
        // left.
        Assert.Equal([hammer], Get<SessionInventoryManager>().Slots.Select(slot => slot.Tool).OfType<IToolController>());
        Assert.False(key.Alive);
    }

    [Fact]
    public void A_boost_has_a_pocket_of_its_own_and_never_comes_into_the_hand_by_itself()
    {
        var (hammer, gun) = (Taken("hammer"), Spawn<WeaponController>("boostStunGun"));
        var slot = Tools.AddBoostTool(gun);
        Assert.Equal((true, gun), (slot.IsVirtual, Tools.Tool));
        Tools.Select(hammer);
        Tools.Drop();
        // The gun is still in its pocket, but dropping the hammer doesn't bring it into the hand
        // as it would an ordinary tool.
        Assert.Null(Tools.Tool);

        Tools.Select(gun);
        var events = Heard(Tools);
        var (pliers, saw, key) = (Taken("pliers"), Taken("handSaw"), Taken("exitKey"));
        // Taking the pliers puts the gun back first. No CROWDED_OUT follows, because the boost's
        // pocket doesn't count towards the three ordinary ones.
        Assert.Equal([ToolEvent.BACK_TO_BOOSTS, ToolEvent.TOOK, ToolEvent.TOOK, ToolEvent.TOOK], events);
        Tools.Select(gun);
        // The ordinary pockets are full and the boost in hand can't be swapped, so the first
        // pocket is emptied, as with an empty hand: the pliers go and the hammer takes their slot.
        Tools.Take(hammer);
        Assert.Equal([hammer, saw, key, gun], Get<SessionInventoryManager>().Slots.Select(each => each.Tool));
        Assert.Equal(House.InteractGameObjectsContainer, pliers.Target.Parent);
    }

    [Fact]
    public void Death_empties_all_pockets()
    {
        IToolController[] tools = [Taken("hammer"), Taken("pliers")];
        Tools.DropAll();
        Assert.Null(Tools.Tool);
        Assert.All(tools, tool => Assert.Equal(House.InteractGameObjectsContainer, tool.Target.Parent));
        // The hammer was invisible in its pocket, so dropping has to switch its renderer on again.
        Assert.All(tools, tool => Assert.True(tool.Target.InChildren<Renderer>()!.Enabled));
    }

    [Fact]
    public void No_dropped_tool_lies_on_another()
    {
        List<IToolController> tools = [];
        foreach (var name in new[] { "hammer", "pliers", "handSaw", "exitKey", "nailPuller" })
        {
            // The first call finds an empty hand, the next two drop the hammer and the pliers one
            // by one. The other three tools stay in the pockets for DropAll, so both ways of
            // dropping share one floor.
            if (tools.Count < 3) Tools.Drop();
            tools.Add(Taken(name));
        }
        Tools.DropAll();
        Frames(60);
        // Height is left out, since a tool lying on top of another would otherwise pass as being
        // apart from it.
        var places = tools.ConvertAll(tool => tool.Target.Transform.Position with { Y = 0 });
        // Compares each pair once, ten for five tools. They must lie at least 0.3 metres apart,
        // yet no more than 1.
        for (var i = 0; i < places.Count; i++)
            Assert.All(places.Skip(i + 1), other => Assert.InRange(Vector3.Distance(places[i], other), 0.3f, 1));
    }

    [Fact]
    public void A_thing_for_the_floor_shows_where_it_would_stand()
    {
        var (service, seed) = (Get<UseToolOnGroundService>(), Thing<GroundToolObjectController>("pfSeed"));
        Tools.Take(seed);
        Frames(2);
        var phantom = House.RequireGameObjectByName("pfPhantom(Clone)");
        Assert.False(phantom.Active);
        // While the phantom is hidden there is no place to put the thing, so this call must not
        // use up the seed.
        service.CreateObjectOnGround();
        Assert.Same(seed, Tools.Tool);

        // The point is 0.3 metres from the pot at z = 1, within the seed's InteractObjectDistance
        // of 1.
        LookAt(new Vector3(0, 0, 0.7f));
        Assert.True(phantom.Active);
        Assert.InRange(Vector3.Distance(phantom.Transform.Position, new Vector3(0, 0, 0.7f)), 0, 0.05f);
        Tools.Select(Taken("hammer"));
        Frames(2);
        Assert.Null(House.GetGameObjectByName("pfPhantom(Clone)"));

        // The phantom went away with the change of tool. The frames after selecting the seed again
        // let it come back before the thing is created.
        Tools.Select(seed);
        Frames(3);
        service.CreateObjectOnGround();
        Frames(2);
        Assert.Null(House.GetToolById("pfSeed", onlyActive: false));
        Assert.InRange(Vector3.Distance(House.GetControllers<TrapController>().Single().Transform.Position, new Vector3(0, 0, 0.7f)), 0, 0.05f);
    }

    [Fact]
    public void A_flat_tool_turns_its_face_to_the_player_and_lies_as_he_faces_when_it_is_dropped()
    {
        var hammer = Taken("hammer");
        // The tool's up side points against the player's view, that is, towards his eyes. After
        // the drop it points straight up, within about 8 degrees.
        Assert.InRange(Vector3.Dot(hammer.Target.Transform.Up, Player.MainCameraContainer.Transform.Forward), -1, -0.4f);
        Tools.Drop();
        Assert.InRange(Vector3.Dot(hammer.Target.Transform.Up, Vector3.UnitY), 0.99f, 1);
    }

    [Fact]
    public void Taking_a_tool_makes_a_sound()
    {
        var source = Taken("hammer").Target.Get<SoundSource>()!;
        Frames(2);
        Assert.True(source.Playing);
    }

    [Fact]
    public void Kinds_of_tools_have_names_and_other_numbers_have_none() =>
        Assert.Equal(("padlock_key", ""), (ToolType.PADLOCK_KEY.GetTypeName(), ((ToolType)99).GetTypeName()));

    /// <summary>
    /// The name drops the boost prefix: boostStunGun shares its picture with the ordinary stun gun.
    /// </summary>
    [Theory]
    [InlineData("exitKey", "txExitKeyIcon")]
    [InlineData("boostStunGun", "txStunGunIcon")]
    public void The_picture_of_a_tool_is_named_like_the_tool(string tool, string picture) =>
        Assert.Equal($"UI/Shop/Texture/ItemIcons/{picture}@embeded", Spawn<DefaultToolObjectController>(tool).IconId);

    /// <summary>
    /// Turns the camera itself towards a point in the world, then lets two frames pass so that
    /// whatever follows the gaze can catch up.
    /// </summary>
    private void LookAt(Vector3 point)
    {
        Player.MainCameraContainer.Transform.Rotation = Angles.Look(point - Player.MainCameraContainer.Transform.Position);
        Frames(2);
    }
}
