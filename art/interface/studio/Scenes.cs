/*
 * Builds the scenes to photograph, one entry of All per picture file. An entry pairs the file's
 * name with a builder, which does its work only when the caller runs it on an empty Scene. A
 * builder sets up its surroundings first, with Table for small things seen close, House for the
 * rooms or walls of its own, and then adds shapes, templates, lamps and the camera's view. Lamps
 * and views are fixed numbers that fit the things they show, so whoever moves a thing has to check
 * both. Random numbers come from fixed seeds, so the scattered things lie in the same places on
 * each run.
 */
namespace Noxel.Art;

/// <summary>The scenes of all pictures, by the names of their files.</summary>
internal static class Scenes
{
    private static readonly Rgba _candlelight = new(1, .74f, .44f), _moonlight = new(.45f, .62f, 1);

    /// <summary>
    /// The list is made anew on each access. Numbered names come from ranges, whose second number
    /// is a count: Range(2, 5) gives the gifts 2 to 6. The candles pack two values into one number,
    /// with i / 2 as the level and odd numbers as lit, so 7 becomes txCandle3Lit and 6 becomes
    /// txCandle3Out.
    /// </summary>
    public static IEnumerable<(string Name, Action<Scene> Build)> All =>
    [
        ("txDefaultSkinIcon", scene => Portrait(scene, "", "paper_wine", _candlelight)),
        ("txSkinAshIcon", scene => Portrait(scene, "Ash", "paper_grey", new(1, .58f, .30f))),
        ("txSkinCrimsonIcon", scene => Portrait(scene, "Crimson", "paper_green", _candlelight)),
        ("txSkinFrostIcon", scene => Portrait(scene, "Frost", "paper_stars", new(.80f, .88f, 1))),
        ("txWallGreenIcon", scene => Hall(scene, "mtWallGreen")),
        ("txWallRedIcon", scene => Hall(scene, "mtWallRed")),
        ("txWallBlueIcon", scene => Bedroom(scene, "mtWallBlue")),
        ("txWallFrostIcon", scene => Bedroom(scene, "mtWallFrost")),
        ("txBoostSpeedIcon", Coffee),
        ("txBoostStunGunIcon", StunGun),
        ("txBoostTrapIcon", Trap),
        ("txPack100", scene => { Table(scene); Shapes.Heap(scene.Root, 75, .10f, .05f, Vector3.Zero, 3); Near(scene, .04f, .46f); }),
        ("txPack500", Tin),
        ("txPack1000", Jar),
        ("txPack2500", Chest),
        .. Enumerable.Range(1, 7).Select(day => ($"txDay{day}", (Action<Scene>)(scene => Day(scene, day)))),
        .. Enumerable.Range(2, 5).Select(gift => ($"txGift{gift}", (Action<Scene>)(scene => Gift(scene, gift)))),
        .. Enumerable.Range(1, 6).Select(stage => ($"txTree{stage}", (Action<Scene>)(scene => Tree(scene, stage)))),
        .. Enumerable.Range(0, 12).Select(i => ($"txCandle{i / 2}{(i % 2 == 0 ? "Out" : "Lit")}", (Action<Scene>)(scene => Candle(scene, i / 2, i % 2 == 1)))),
        ("txSewnDay", SewnDay),
        ("txFound", Found),
        ("txFoundSewer", FoundSewer),
        ("txMissing", Missing),
        ("txSeason", scene => Parlour(scene, 6, false)),
        ("txSeasonEnd", scene => Parlour(scene, 6, true)),
        ("txSeasonOver", Afterwards),
        ("txFilm", Film),
    ];

    /// <summary>A table before a papered wall, lit by a candle outside the picture.</summary>
    private static void Table(Scene scene, string paper = "paper_wine", string top = "wood")
    {
        // The top is .04 thick and its centre lies .02 below zero, so things stand on the table at
        // y = 0. It reaches back to z = -.45, behind the wall's face at -.40, which leaves no gap
        // between them.
        Shapes.Show(scene.Root, "Top", Shapes.Crate(new Vector3(3, .04f, 1.1f), .9f), Shapes.Surface(top), new Vector3(0, -.02f, .1f));
        Shapes.Show(scene.Root, "Wall", Shapes.Crate(new Vector3(4, 3, .04f), 1), Shapes.Surface(paper), new Vector3(0, .6f, -.42f));
        scene.Spot(new Vector3(.62f, .62f, .55f), new Vector3(0, .02f, 0), _candlelight, .95f, 70);
        scene.Lamp(new Vector3(-.7f, .35f, .5f), _moonlight, .045f);
    }

    /// <summary>
    /// Moves the camera back along a fixed slanting line, so that one number sets the distance.
    /// With a height of .04 and a far of .46 it stands at (-.10, .27, .44) and looks at a point
    /// .024 above the table, which is 60 percent of the height.
    /// </summary>
    private static void Near(Scene scene, float height, float far) =>
        scene.Look(new Vector3(-far * .22f, height + far * .5f, far * .95f), new Vector3(0, height * .6f, 0));

    private static void Portrait(Scene scene, string skin, string paper, Rgba light)
    {
        Shapes.Show(scene.Root, "Wall", Shapes.Crate(new Vector3(6, 5, .04f), 1), Shapes.Surface(paper, new Rgba(.5f, .5f, .5f)), new Vector3(0, 1.6f, -.85f));
        var monster = scene.Put("World/Monster/mdMonster", Vector3.Zero, -6);
        // A skin is found by name: for "Ash", each material is replaced by the one with the same
        // name plus "Ash". A material without such a variant stays as it is, so a skin need not
        // cover the whole monster. The empty skin changes nothing.
        foreach (var renderer in monster.AllInChildren<Renderer>())
            if (skin != "") renderer.Materials = [.. renderer.Materials.Select(material => Assets.Get<Material>($"Embeded/World/Monster/{material.Name}{skin}") ?? material)];
        scene.Spot(new Vector3(1.5f, 2.0f, 1.5f), new Vector3(.1f, 1.66f, .1f), light, 3.1f, 42);
        // This lamp stands behind the monster but before the wall at z = -.85, so its cold light
        // catches the edge of the figure and parts it from the background.
        scene.Lamp(new Vector3(-1.1f, 2.3f, -.35f), _moonlight, .42f);
        scene.Look(new Vector3(.08f, 1.69f, 1.75f), new Vector3(-.055f, 1.675f, .1f), 26);
    }

    /// <summary>A room of the house with another wallpaper.</summary>
    private static SceneObject House(Scene scene, string room = "", string paper = "")
    {
        // Lasts for this scene only, since Main sets the fog back to 0 before each build.
        Lighting.FogDensity = .028f;
        var house = scene.Put("World/House/pfHouse", Vector3.Zero);
        if (room == "") return house;
        var material = Assets.Get<Material>("Embeded/World/Wallpaper/" + paper)!;
        // The room is the first part with exactly this name, and First throws if there is none.
        // Below it only materials whose names begin with "paper_" are exchanged, so wood and
        // furniture keep theirs.
        foreach (var renderer in house.AllInChildren<Transform>().First(part => part.Name == room).Object.AllInChildren<Renderer>())
            renderer.Materials = [.. renderer.Materials.Select(old => old.Name.StartsWith("paper_", StringComparison.Ordinal) ? material : old)];
        return house;
    }

    private static void Hall(Scene scene, string paper)
    {
        House(scene, "Hall", paper);
        // No lamp is added here, so the room has only the light that comes with the house; the
        // exposure rises from Main's 1.5 to make up for it.
        scene.Expose(2.3f);
        scene.Look(new Vector3(-9.45f, 1.5f, -4.9f), new Vector3(-12.0f, 1.22f, -8.0f), 50);
    }

    private static void Bedroom(Scene scene, string paper)
    {
        House(scene, "Bedroom", paper);
        scene.Expose(2.3f);
        // The camera stands at a height of 4.75, against 1.5 in the hall, because the bedroom is
        // upstairs.
        scene.Look(new Vector3(-5.9f, 4.75f, -2.9f), new Vector3(-3.7f, 4.45f, -6.0f), 54);
    }

    private static void Coffee(Scene scene)
    {
        Table(scene, "paper_green");
        var enamel = Shapes.Surface("enamel");
        // Each pair is a radius and a height, turned about the vertical axis. The profile climbs
        // the outside to .0845, goes over the edge and comes down inside to .03. It can stop there
        // without a floor, because the coffee at .07 hides what is below.
        Shapes.Show(scene.Root, "Body", Shapes.Turned(48, (0, .004f), (.030f, .004f), (.034f, .010f), (.037f, .03f), (.040f, .055f), (.0425f, .082f), (.044f, .0845f), (.0415f, .083f), (.038f, .05f), (.036f, .03f)), enamel);
        Shapes.Show(scene.Root, "Rim", Shapes.Turned(48, (.0425f, .082f), (.0447f, .084f), (.0435f, .0865f), (.0412f, .0845f)), Shapes.Surface("coal"));
        var black = new Material("Coffee") { Color = new Rgba(.045f, .018f, .008f) };
        black.Set("_Roughness", .08f);
        // At this height the cup's wall lies between radius .0401 inside and .0414 outside. The
        // disc ends at .0405, within the wall, so neither a gap nor an edge outside the cup can be
        // seen.
        Shapes.Show(scene.Root, "Coffee", Shapes.Turned(48, (.0405f, .070f), (0, .0701f)), black);
        // Seventeen points on an arc a little longer than a half circle, from about -95 to 95
        // degrees. Its middle is at x = -.065, and its ends turn back to about -.032, which is
        // less than the cup's outer radius, so the handle joins the body without a gap.
        var grip = Enumerable.Range(0, 17).Select(i => (i / 16f - .5f) * MathF.PI * 1.06f)
            .Select(turn => new Vector3(-.035f - MathF.Cos(turn) * .030f, .046f + MathF.Sin(turn) * .026f, 0)).ToArray();
        Shapes.Show(scene.Root, "Handle", Shapes.Tube(.0045f, 12, grip), enamel, turn: new Vector3(0, 20, 0));
        // The saucer's inner floor is at .004, the height at which the cup's profile begins, so
        // the cup stands on it.
        Shapes.Show(scene.Root, "Saucer", Shapes.Turned(48, (0, 0), (.04f, 0), (.068f, .009f), (.070f, .0105f), (.064f, .0105f), (.038f, .004f), (0, .004f)), enamel);
        // Some coffee beans around the cup.
        var luck = new Random(4);
        for (var i = 0; i < 18; i++)
        {
            // Three numbers are drawn per bean, in the order angle, distance, turn. One more draw
            // in between would move all later beans. The distance is .085 to .145, outside the
            // saucer's radius of .070.
            var (sin, cos) = MathF.SinCos(luck.NextSingle() * MathF.Tau);
            // The profile is of about unit size and gets its real size from the scale below. The
            // turn of 90 degrees lays the bean on its side, where its half thickness is .95 *
            // .0042, so a centre at .004 lets it touch the table.
            var bean = Shapes.Show(scene.Root, "Bean", Shapes.Turned(10, (0, -1), (.6f, -.75f), (.95f, -.2f), (.95f, .2f), (.6f, .75f), (0, 1)), Shapes.Surface("wood", new Rgba(.42f, .25f, .16f)),
                new Vector3(cos, 0, sin) * (.085f + luck.NextSingle() * .06f) + new Vector3(0, .004f, 0), new Vector3(90, luck.NextSingle() * 360, 0));
            bean.Transform.LocalScale = new Vector3(.0042f, .0062f, .0042f);
        }
        scene.Look(new Vector3(-.12f, .20f, .36f), new Vector3(0, .040f, 0), 28);
    }

    private static void StunGun(Scene scene)
    {
        Table(scene, "paper_green");
        var gun = scene.Put("World/Weapon/mdStunGun", new Vector3(.015f, .055f, 0));
        // Put can turn a thing only about the vertical axis, so the rotation that tips the gun
        // over is set afterwards and replaces the one from Put.
        gun.Transform.Euler = new Vector3(0, 128, 78);
        scene.Lamp(new Vector3(.14f, .10f, .12f), new Rgba(.40f, .62f, 1), .05f, 2);
        scene.Look(new Vector3(-.08f, .50f, .40f), new Vector3(0, .03f, .01f), 30);
    }

    private static void Trap(Scene scene)
    {
        Table(scene, "paper_green", "floor");
        scene.Put("World/Trap/mdPlayerTrap", new Vector3(.02f, 0, .02f), 20, .55f);
        scene.Look(new Vector3(-.12f, .26f, .50f), new Vector3(-.01f, .015f, .02f), 32);
    }

    private static void Tin(Scene scene)
    {
        Table(scene);
        var enamel = Shapes.Surface("paint_green");
        // The profile ends on an inner floor at .06, high above the real bottom. One heap on this
        // floor therefore makes the tin look full, without anything below it.
        Shapes.Show(scene.Root, "Tin", Shapes.Turned(48, (0, 0), (.085f, 0), (.088f, .004f), (.085f, .008f), (.085f, .088f), (.088f, .092f), (.086f, .095f), (.083f, .092f), (.083f, .06f), (0, .06f)), enamel);
        Shapes.Heap(scene.Root, 90, .073f, .045f, new Vector3(0, .068f, 0), 5);
        Shapes.Heap(scene.Root, 9, .05f, .01f, new Vector3(-.15f, 0, .07f), 8);
        Shapes.Show(scene.Root, "Lid", Shapes.Turned(48, (0, 0), (.091f, 0), (.091f, .018f), (.088f, .02f), (0, .022f)), enamel, new Vector3(.145f, .075f, -.06f), new Vector3(62, 0, -38));
        Near(scene, .07f, .54f);
    }

    private static void Jar(Scene scene)
    {
        Table(scene);
        // Nine layers lie at heights from .006 to .174. With a radius of .080 they stay within the
        // glass, which is .086 wide up to its shoulder at .19. The number 20 + layer differs for
        // each layer.
        for (var layer = 0; layer < 9; layer++) Shapes.Heap(scene.Root, 30, .080f, .012f, new Vector3(0, .006f + layer * .021f, 0), 20 + layer);
        Shapes.Show(scene.Root, "Glass", Shapes.Turned(48, (0, .001f), (.082f, .001f), (.086f, .008f), (.086f, .19f), (.070f, .215f), (.070f, .235f), (.074f, .238f)), Shapes.Surface("glass"));
        // The lid is a shell around the neck: it begins at .222, below the glass's lip at .238,
        // and closes above it at .251. Its radius of .0765 clears the lip's .074.
        Shapes.Show(scene.Root, "Lid", Shapes.Turned(48, (.0735f, .222f), (.0765f, .224f), (.0765f, .246f), (.072f, .25f), (0, .251f)), Shapes.Surface("brass"));
        Shapes.Heap(scene.Root, 14, .06f, .012f, new Vector3(-.15f, 0, .09f), 9);
        scene.Look(new Vector3(-.16f, .30f, .74f), new Vector3(-.015f, .118f, 0), 25);
    }

    private static void Chest(Scene scene)
    {
        Table(scene, top: "floor");
        var chest = scene.Put("World/Locker/mdToyChest", new Vector3(0, 0, -.22f), 0, .5f);
        // Turns the lid about its own origin to open the chest. Without a part of this name the
        // loop does nothing and the chest stays as the template has it.
        foreach (var lid in chest.AllInChildren<Transform>().Where(part => part.Name == "Lid")) lid.LocalEuler = new Vector3(-105, 0, 0);
        // The heaps are .098 in radius but only .105 apart, so they run into each other and look
        // like one filling along the chest.
        for (var i = 0; i < 3; i++) Shapes.Heap(scene.Root, 110, .098f, .06f, new Vector3((i - 1) * .105f, .205f, -.088f), 31 + i);
        Shapes.Heap(scene.Root, 46, .12f, .03f, new Vector3(-.10f, 0, .15f), 34);
        scene.Look(new Vector3(-.26f, .50f, .88f), new Vector3(0, .14f, -.04f), 32);
    }

    /// <summary>
    /// Takes the days 1 to 7. The seventh is the tin and has to leave before counts is read, which
    /// ends at day 6. Heap and camera distance grow with the day: day 3 has 8 pieces within a
    /// radius of .068, .018 high, seen from a far of .345.
    /// </summary>
    private static void Day(Scene scene, int day)
    {
        int[] counts = [3, 5, 8, 13, 22, 44];
        if (day == 7)
        {
            Tin(scene);
            return;
        }
        Table(scene);
        Shapes.Heap(scene.Root, counts[day - 1], .050f + .006f * day, .006f * day, Vector3.Zero, 40 + day, .02f);
        Near(scene, .01f, .27f + .025f * day);
    }

    /// <summary>
    /// Takes the gifts 2 to 6, and gift - 2 is the index into papers and sizes. Gift 6 is wrapped
    /// in the same wine paper that the other scenes have on the wall, so its wall is green and the
    /// parcel stands out; it also gets the gold ribbon.
    /// </summary>
    private static void Gift(Scene scene, int gift)
    {
        string[] papers = ["paper_green", "paper_stars", "paper_rose", "paper_grey", "paper_wine"];
        Vector3[] sizes = [new(.14f, .09f, .12f), new(.28f, .08f, .10f), new(.13f, .19f, .13f), new(.26f, .12f, .2f), new(.24f, .22f, .24f)];
        var size = sizes[gift - 2];
        Table(scene, gift == 6 ? "paper_green" : "paper_wine");
        Parcel(scene.Root, papers[gift - 2], size, new Vector3(0, size.Y / 2, 0), 28, gift == 6);
        Shapes.Heap(scene.Root, 2 + gift, .04f, .006f, new Vector3(-size.X * .5f - .05f, 0, size.Z * .5f + .075f), 60 + gift);
        // The camera's distance follows the parcel's diagonal, so large and small gifts fill the
        // picture to a like degree: .53 for gift 2 with a diagonal of .205, and .67 for gift 6
        // with .404.
        var far = .38f + size.Length() * .72f;
        scene.Look(new Vector3(-far * .25f, size.Y + far * .42f, far * .95f), new Vector3(-.015f, size.Y * .42f, 0), 30);
    }

    /// <summary>A gift, wrapped in a rest of wallpaper.</summary>
    private static void Parcel(SceneObject parent, string paper, Vector3 size, Vector3 place, float turn, bool gold, float scale = 1)
    {
        // The place is the parcel's centre, measured from the parent, so a caller has to add half
        // the height to stand it on something. Paper, ribbon and bow hang below this object and
        // share its turn and scale.
        var parcel = new SceneObject("Parcel");
        parcel.Transform.SetParent(parent.Transform, false);
        (parcel.Transform.LocalPosition, parcel.Transform.LocalEuler, parcel.Transform.LocalScale) = (place, new Vector3(0, turn, 0), new Vector3(scale));
        Shapes.Show(parcel, "Paper", Shapes.Crate(size, .34f), Shapes.Surface(paper, new Rgba(1.4f, 1.4f, 1.4f)));
        var ribbon = Shapes.Surface("felt", gold ? new Rgba(1.8f, 1.1f, .32f) : new Rgba(1.7f, .11f, .09f));
        // Each band is .016 wide and .004 larger than the parcel in its other two directions. It
        // thus stands .002 off the paper on every side and is not swallowed by it.
        Shapes.Show(parcel, "Ribbon", Shapes.Crate(size with { X = .016f } + new Vector3(0, .004f, .004f)), ribbon);
        Shapes.Show(parcel, "Ribbon", Shapes.Crate(size with { Z = .016f } + new Vector3(.004f, .004f, 0)), ribbon);
        // Four loops point 35 degrees to either side of the x axis, both ways, and each consists
        // of 22 small plates in a row.
        foreach (var way in new[] { 35, 145, 215, 325 })
        {
            for (var i = 0; i < 22; i++)
            {
                // Runs once around, with the last plate back at the first. The reach goes from 0
                // to .044 and back to 0. On the way out the band arches .021 high, and on the way
                // back only .006, which gives a loop with a round upper and a flat lower side.
                var t = i / 21f * MathF.Tau;
                var (sin, cos) = MathF.SinCos(way * MathF.PI / 180);
                var reach = (1 - MathF.Cos(t)) * .022f;
                Shapes.Show(parcel, "Bow", Shapes.Crate(new Vector3(.0095f, .003f, .013f)), ribbon,
                    new Vector3(cos * reach, size.Y / 2 + .006f + MathF.Abs(MathF.Sin(t)) * .016f * (t < MathF.PI ? 1.3f : .35f), sin * reach), new Vector3(0, -way, MathF.Cos(t) * 70));
            }
        }
    }

    private static void Tree(Scene scene, int stage)
    {
        Shapes.Show(scene.Root, "Wall", Shapes.Crate(new Vector3(8, 5, .04f), 1.6f), Shapes.Surface("paper_wine"), new Vector3(0, 2.1f, -1.15f));
        Shapes.Show(scene.Root, "Panels", Shapes.Crate(new Vector3(8, .9f, .04f), 1), Shapes.Surface("wood"), new Vector3(0, .45f, -1.12f));
        Shapes.Show(scene.Root, "Floor", Shapes.Crate(new Vector3(8, .04f, 6), 1), Shapes.Surface("floor"), new Vector3(0, -.02f, 0));
        // Only the tree and the lamp below depend on the stage, from 1 to 6. Walls, camera and the
        // other lamps stay the same, so the tree seems to grow in one place from picture to
        // picture.
        Fir.Plant(scene.Root, stage, Vector3.Zero);
        scene.Spot(new Vector3(1.6f, 2.5f, 2.2f), new Vector3(0, 1.0f, -.2f), _candlelight, 2.6f, 48);
        scene.Lamp(new Vector3(-1.6f, 1.9f, .7f), _moonlight, .45f);
        // The first stage has no light of its own. From the second on the glow grows with the
        // stage, from .26 to .78.
        if (stage > 1) scene.Lamp(new Vector3(0, .9f, .85f), _candlelight, .13f * stage, 4);
        scene.Look(new Vector3(-.3f, 1.45f, 5.6f), new Vector3(0, 1.27f, 0), 28.5f);
    }

    /// <summary>The candle of a difficulty: the harder the night, the shorter the candle.</summary>
    private static void Candle(Scene scene, int level, bool lit)
    {
        Shapes.Show(scene.Root, "Shelf", Shapes.Crate(new Vector3(3, .03f, .5f), .9f), Shapes.Surface("wood"), new Vector3(0, -.015f, 0));
        Shapes.Show(scene.Root, "Back", Shapes.Crate(new Vector3(3, 2, .03f), .9f), Shapes.Surface("wood", new Rgba(.55f, .5f, .5f)), new Vector3(0, .5f, -.16f));
        float[] heights = [.205f, .165f, .125f, .085f, .045f, .012f];
        // The wax begins in the dish, so the top is .014 above the candle's own height: .219 at
        // level 0 and .026 at level 5.
        var top = .014f + heights[level];
        Shapes.Show(scene.Root, "Dish", Shapes.Turned(44, (0, 0), (.030f, 0), (.058f, .010f), (.062f, .016f), (.058f, .016f), (.030f, .006f), (.020f, .006f), (.020f, .018f), (.017f, .018f)), Shapes.Surface("brass"));
        var body = new List<(float, float)> { (0, .006f), (.0165f, .008f) };
        // Eight rings at even heights, the last at the top. Their radius wavers by .0012 around
        // .0162, and the level shifts the wave, so the candles differ in outline.
        for (var i = 1; i <= 8; i++) body.Add((.0162f + .0012f * MathF.Sin(i * 2.3f + level), .008f + (top - .008f) * i / 8));
        // Closes the candle with a hollow: the shoulder is .001 above the top and the centre .004
        // below it, where the wick starts.
        body.AddRange([(.0125f, top + .001f), (0, top - .004f)]);
        Shapes.Show(scene.Root, "Wax", Shapes.Turned(28, [.. body]), Shapes.Surface("wax"));
        // The seed depends on the level and not on lit, so both pictures of a candle show the same
        // drops and differ in light and flame alone.
        var luck = new Random(level * 7 + 2);
        for (var i = 0; i < 4; i++)
        {
            // Drops of wax that ran down. On the hardest night, only they are left.
            var (sin, cos) = MathF.SinCos(luck.NextSingle() * MathF.Tau);
            // At least .010, because the profile below has a point at .008 and its heights must
            // keep rising. At level 0 a drop can be up to .134 long, at level 5 only .018.
            var length = luck.NextSingle() * (top - .012f) * .6f + .010f;
            // On a standing candle the drop's centre is about at the surface of the wax, so that
            // half of it shows. At level 5 the drops lie around the stump, .018 to .030 from the
            // middle.
            var far = level == 5 ? .018f + luck.NextSingle() * .012f : .0158f;
            // The drop hangs from the top downwards. The lower limit of .010 matters only at level
            // 5, where top - length can fall to .0076, and keeps the drop from sinking into the
            // dish.
            Shapes.Show(scene.Root, "Drop", Shapes.Turned(10, (0, 0), (.0030f, .0015f), (.0034f, .004f), (.0026f, .008f), (.0018f, length), (0, length + .001f)), Shapes.Surface("wax"), new Vector3(cos * far, MathF.Max(.010f, top - length), sin * far));
        }
        Shapes.Show(scene.Root, "Wick", Shapes.Tube(.0011f, 6, new(0, top - .004f, 0), new(.0006f, top + .005f, 0), new(.0028f, top + .011f, 0)), Shapes.Surface("coal"));
        // The moonlight is weaker beside a flame, so that the warm light leads; without one it has
        // to show the candle alone.
        scene.Lamp(new Vector3(-.5f, .5f, .6f), _moonlight, lit ? .05f : .17f);
        if (lit)
        {
            var red = level == 5;
            Shapes.Show(scene.Root, "Flame", Shapes.Turned(14, (0, 0), (.0052f, .007f), (.0060f, .013f), (.0042f, .024f), (.0016f, .036f), (0, .043f)), Shapes.Surface("flame", red ? new Rgba(1, .16f, .08f) : null), new Vector3(.002f, top + .006f, 0));
            // The lamp is .045 nearer to the camera than the flame, so it also lights the side of
            // the wax that the picture shows.
            scene.Lamp(new Vector3(0, top + .05f, .045f), red ? new Rgba(1, .18f, .10f) : _candlelight, red ? .035f : .042f, 3);
            scene.Spot(new Vector3(.12f, .55f, .5f), new Vector3(0, .05f, 0), _candlelight, .10f, 60);
        }
        scene.Look(new Vector3(0, .17f, .80f), new Vector3(0, .125f, 0), 23);
    }

    /// <summary>A calendar with five days, all struck out, and a sixth one sewn on.</summary>
    private static void SewnDay(Scene scene)
    {
        Shapes.Show(scene.Root, "Wall", Shapes.Crate(new Vector3(4, 4, .04f), 1), Shapes.Surface("paper_rose", new Rgba(.6f, .55f, .55f)), new Vector3(0, 0, -.02f));
        var calendar = scene.Put("World/Calendar/mdCalendar", Vector3.Zero);
        // Sorted as text, so "Day10" would come before "Day2". At least six parts are needed: the
        // first five get their marks, and the sixth gives the place for the button.
        var days = calendar.AllInChildren<Transform>().Where(part => part.Name.StartsWith("Day", StringComparison.Ordinal)).OrderBy(part => part.Name).ToList();
        for (var i = 0; i < 5; i++) scene.Put("World/Calendar/mdMarkerDay", days[i].Position + new Vector3(0, 0, .002f));
        var middle = days[5].Position + new Vector3(0, 0, .004f);
        Shapes.Button(scene.Root, .030f, new Rgba(.95f, .10f, .08f), middle, new Vector3(90, 0, 8));
        var thread = new Material("Thread") { Color = new Rgba(.85f, .74f, .5f) };
        // The two sides give two diagonals, which cross over the middle of the button.
        foreach (var side in new[] { -1, 1 })
            Shapes.Show(scene.Root, "Stitch", Shapes.Tube(.0014f, 6, middle + new Vector3(-.0072f, side * .0072f, .009f), middle + new Vector3(.0072f, -side * .0072f, .011f)), thread);
        var end = middle + new Vector3(.006f, -.125f, .022f);
        // Twenty points on a line from the corner of a stitch down to the needle, with a sway
        // added. The sway is 0 at t = 0, so the thread leaves the button exactly where the stitch
        // ends.
        var loose = Enumerable.Range(0, 20).Select(i => i / 19f).Select(t => Vector3.Lerp(middle + new Vector3(.0072f, -.0072f, .010f), end, t) + new Vector3(MathF.Sin(t * 5.2f) * .020f * (1 - t * .4f), 0, MathF.Sin(t * 3.1f) * .006f)).ToArray();
        Shapes.Show(scene.Root, "Thread", Shapes.Tube(.0010f, 6, loose), thread);
        Shapes.Show(scene.Root, "Needle", Shapes.Tube(.0013f, 8, end + new Vector3(0, .006f, 0), end + new Vector3(.010f, -.055f, .002f)), Shapes.Surface("silver", new Rgba(2, 2, 2)));
        scene.Spot(new Vector3(.55f, .65f, .75f), new Vector3(0, .2f, 0), _candlelight, 1.15f, 55);
        scene.Lamp(new Vector3(-.7f, .3f, .6f), _moonlight, .05f);
        scene.Look(new Vector3(-.17f, .20f, 1.02f), new Vector3(-.004f, .262f, 0), 34);
    }

    /// <summary>The front door, wide open in the morning.</summary>
    private static void Found(Scene scene)
    {
        var house = House(scene);
        foreach (var part in house.AllInChildren<Transform>().ToList())
        {
            // The name alone does not single out the front door, so its place decides: only a leaf
            // within .9 of this point is swung open.
            if (part.Name == "Leaf" && Vector3.Distance(part.Position, new Vector3(-10.9f, 0, -2)) < .9f) part.LocalEuler = new Vector3(0, -96, 0);
            if (part.Name.StartsWith("pfExit", StringComparison.Ordinal) || part.Name.StartsWith("pfExtra", StringComparison.Ordinal)) part.Object.Active = false;
        }
        var morning = new Material("Morning", MaterialKind.Plain) { Color = new Rgba(1, .97f, .9f) };
        morning.Set("_Glow", 3);
        // A glowing sheet behind the door stands for the daylight. The spot below is at z = -.9,
        // between sheet and door, so the sheet does not block the light that falls into the hall.
        Shapes.Show(scene.Root, "Outside", Shapes.Crate(new Vector3(6, 6, .05f)), morning, new Vector3(-10.9f, 1.5f, -.6f));
        scene.Spot(new Vector3(-10.8f, 2.0f, -.9f), new Vector3(-10.3f, 0, -5.5f), new Rgba(1, .95f, .85f), 16, 76);
        scene.Expose(2.6f);
        scene.Look(new Vector3(-9.7f, 1.15f, -7.2f), new Vector3(-10.6f, 1.08f, -2), 44);
    }

    /// <summary>The end of the sewer: a piece of the grating is gone, and the morning comes in.</summary>
    private static void FoundSewer(Scene scene)
    {
        var house = House(scene);
        foreach (var part in house.AllInChildren<Transform>().ToList())
            if (part.Name == "Piece" && Vector3.Distance(part.Position, new Vector3(-4.7f, -5, -17.5f)) < 2.5f) part.Object.Active = false;
        // Any brighter, and the bars could not be seen in the light.
        var morning = new Material("Morning", MaterialKind.Plain) { Color = new Rgba(.42f, .41f, .38f) };
        Shapes.Show(scene.Root, "Outside", Shapes.Crate(new Vector3(6, 6, .05f)), morning, new Vector3(-4.7f, -4.5f, -18.2f));
        // This lamp hangs on the camera's side of the grating, which is near z = -17.5, so the
        // bars stand dark against the sheet behind them and do not cut its beam.
        scene.Spot(new Vector3(-4.7f, -4.1f, -17.2f), new Vector3(-4.6f, -6, -14.4f), new Rgba(1, .95f, .85f), 7, 80);
        scene.Expose(2.1f);
        scene.Look(new Vector3(-4.62f, -4.7f, -13.7f), new Vector3(-4.72f, -4.95f, -17.5f), 46);
    }

    /// <summary>The missing player's flashlight on the hall's carpet, and the monster in its light.</summary>
    private static void Missing(Scene scene)
    {
        House(scene);
        scene.Put("World/FlashLight/mdFlashLight", new Vector3(-10.30f, .045f, -5.15f), 152, 1.7f);
        // The beam is a lamp of its own, just ahead of the flashlight's model and aimed at the
        // monster's feet. Whoever moves one of the three has to move the others.
        scene.Spot(new Vector3(-10.18f, .15f, -5.4f), new Vector3(-9.95f, .12f, -8.8f), new Rgba(1, .93f, .78f), 3.4f, 46);
        scene.Put("World/Monster/mdMonster", new Vector3(-9.85f, 0, -9.1f), 2);
        scene.Expose(2.4f);
        scene.Look(new Vector3(-10.75f, .66f, -2.75f), new Vector3(-10.12f, .56f, -8.3f), 43);
    }

    private static void Parlour(Scene scene, int stage, bool guest)
    {
        House(scene);
        var place = new Vector3(-6.3f, 0, -6.3f);
        Fir.Plant(scene.Root, stage, place);
        string[] papers = ["paper_green", "paper_stars", "paper_rose", "paper_grey", "paper_wine"];
        for (var i = 0; i < 5; i++)
        {
            // Angles from .2 to 2.68, about 11 to 154 degrees, put the parcels in an arc .72 from
            // the trunk on the side that faces the camera.
            var (sin, cos) = MathF.SinCos(.2f + i * .62f);
            Parcel(scene.Root, papers[i], new Vector3(.16f + .03f * (i % 3), .10f + .035f * (i * 2 % 3), .15f), place + new Vector3(cos * .72f, .085f, sin * .72f), i * 40, i == 4, 1.35f);
        }
        scene.Lamp(place + new Vector3(.1f, 1.0f, .95f), _candlelight, .55f, 5);
        scene.Lamp(place + new Vector3(.9f, 2.0f, .2f), _candlelight, .25f, 5);
        // The pictures with and without the guest share all the rest, so the monster is their only
        // difference.
        if (guest) scene.Put("World/Monster/mdMonster", place + new Vector3(1.30f, 0, .25f), -78);
        scene.Expose(1.7f);
        scene.Look(new Vector3(-6.35f, 1.25f, -2.45f), place + new Vector3(.25f, 1.10f, 0), 44);
    }

    /// <summary>The parlour after the season: the tree is gone, and one ball lies forgotten on the piano.</summary>
    private static void Afterwards(Scene scene)
    {
        House(scene);
        var place = new Vector3(-6.3f, 0, -6.3f);
        // Fifteen points of a half circle, from radius 0 at height 0 over .052 at .052 to 0 at
        // .104. The ball's origin is thus its lowest point, and its position is the spot where it
        // rests.
        var ball = Shapes.Turned(24, [.. Enumerable.Range(0, 15).Select(i => (MathF.Sin(i * MathF.PI / 14) * .052f, .052f - MathF.Cos(i * MathF.PI / 14) * .052f))]);
        Shapes.Show(scene.Root, "Ball", ball, Shapes.Surface("silver", new Rgba(1, .08f, .06f)), new Vector3(-7.16f, 1.30f, -5.85f));
        scene.Lamp(place + new Vector3(.9f, 1.6f, 1.4f), _moonlight, .5f, 5);
        scene.Expose(1.15f);
        // The same view as in Parlour, so that the empty corner is recognised. A change there has
        // to be made here too.
        scene.Look(new Vector3(-6.35f, 1.25f, -2.45f), place + new Vector3(.25f, 1.10f, 0), 44);
    }

    private static void Film(Scene scene)
    {
        Table(scene, "paper_green");
        var screen = scene.Put("World/SecurityCamera/mdSecurityScreen", new Vector3(0, 0, -.06f), 12, .62f);
        var advert = new Material("Advert", MaterialKind.Plain) { Main = Assets.Get<Texture>("Embeded/Ad/txHaberdasher"), Color = new Rgba(.20f, .23f, .26f) };
        // Only the material named "monitor" gives way to the advert; the casing keeps its own.
        foreach (var renderer in screen.AllInChildren<Renderer>()) renderer.Materials = [.. renderer.Materials.Select(material => material.Name == "monitor" ? advert : material)];
        scene.Lamp(new Vector3(-.05f, .2f, .35f), new Rgba(.55f, .75f, 1), .05f, 2);
        scene.Look(new Vector3(-.12f, .30f, .86f), new Vector3(0, .15f, 0), 33);
    }
}
