/*
 * Holds a small level as pairs of path and text, which a test writes to disk before it loads the
 * scene "Small". The texts refer to each other by path: the scene uses the door and cupboard
 * templates, and the door's animator plays the clip. The tests rely on the measures and object
 * names in here, so a moved wall or a new name has to be followed there.
 */
namespace Engine.Tests.Level;

/// <summary>Two rooms with a door, a crouch passage, a ledge and a cupboard to hide in, as files.</summary>
public static class SmallLevel
{
    public static readonly (string Path, string Text)[] Files =
    [
        ("Level/pfDoor", Door),
        ("Level/pfCupboard", Cupboard),
        ("Embeded/Level/acDoor.animator.xml", Controller),
        ("Embeded/Level/clOpen.clip.xml", """<clip length="0.4" loop="false"><track path="Leaf" field="Position"><key t="0" v="0 0 0"/><key t="0.4" v="0 0 1.02"/></track></clip>"""),
        ("Scenes/Small.scene.xml", Scene),
    ];

    /// <summary>
    /// The trigger reaches to X = ±0.65 and so covers both ends of the link at ±0.6, where a
    /// waiting monster stands. Threshold is on layer 14, which only the Monster surface's mask
    /// includes.
    /// </summary>
    private const string Door = """
        <object name="pfDoor">
          <SlidingDoor way="Way" leaf="Leaf"/>
          <Animator controller="Level/acDoor"/>
          <BoxCollider trigger="true" center="0 1 0" size="1.3 2 0.9"/>
          <object name="Leaf"><BoxCollider center="0 1 0" size="0.06 2 1"/><NavObstacle center="0 1 0" size="0.06 2 1" stillTime="0.001"/></object>
          <object name="Way"><NavLink start="-0.6 0 0" end="0.6 0 0" area="Door"/></object>
          <object name="Threshold" layer="14"><NavShape center="0 1 0" size="0.2 2 1"/></object>
        </object>
        """;

    private const string Cupboard = """
        <object name="pfCupboard" layer="13">
          <BoxCollider center="0 0.9 0" size="1 1.8 1"/>
          <object name="Inside"/>
        </object>
        """;

    /// <summary>
    /// The state "close" plays the opening clip at speed 0 and so holds its first key, the shut
    /// door. No transition leads back, so an opened door stays open. The event calls OnOpened,
    /// which makes the link passable.
    /// </summary>
    private const string Controller = """
        <animator start="close">
          <param name="Open" kind="bool"/>
          <state name="close" clip="Level/clOpen" speed="0" loop="false"/>
          <state name="open" clip="Level/clOpen" loop="false"><event at="1" call="OnOpened"/></state>
          <go from="close" to="open" when="Open"/>
        </animator>
        """;

    /// <summary>
    /// The middle wall leaves two gaps: the doorway from Z = -1.5 to -0.5, and the crouch passage
    /// from Z = 1 to 2. The box above the passage begins at 2.15 - 1.25 = 0.9 m, too low for the
    /// monster.
    /// </summary>
    private const string Scene = """
        <scene>
          <object name="Rooms">
            <NavSurface agent="Humanoid" layerMask="308224"/>
            <NavSurface agent="Monster" layerMask="290816"/>
            <object name="Floor" layer="12"><BoxCollider center="0 -0.1 0" size="12.4 0.2 6.4"/></object>
            <object name="Walls" layer="12">
              <BoxCollider center="0 1.7 3.1" size="12.4 3.4 0.2"/>
              <BoxCollider center="0 1.7 -3.1" size="12.4 3.4 0.2"/>
              <BoxCollider center="-6.1 1.7 0" size="0.2 3.4 6"/>
              <BoxCollider center="6.1 1.7 0" size="0.2 3.4 6"/>
              <BoxCollider center="0 1.7 -2.25" size="0.2 3.4 1.5"/>
              <BoxCollider center="0 1.7 0.25" size="0.2 3.4 1.5"/>
              <BoxCollider center="0 2.15 1.5" size="0.2 2.5 1"/>
              <BoxCollider center="0 1.7 2.5" size="0.2 3.4 1"/>
            </object>
            <object name="Ledge" layer="12"><Transform position="5 0 -2"/><BoxCollider center="0 0.6 0" size="2 1.2 2"/><NavLink start="-1.6 0 0" end="-0.4 1.2 0" area="Jump"/></object>
            <use template="Level/pfDoor" name="Door"><Transform position="0 0 -1"/></use>
            <use template="Level/pfCupboard" name="Cupboard"><Transform position="-5.4 0 2.4"/></use>
          </object>
          <object name="Player" layer="11"><Transform position="-3 0 1.5"/><NavAgent agent="Humanoid"/><CapsuleCollider center="0 0.8 0" radius="0.25" height="1.6"/></object>
          <object name="Monster"><Transform position="-4 0 -1"/><NavAgent agent="Monster" speed="2"/><CapsuleCollider trigger="true" center="0 1 0" radius="0.5" height="2"/></object>
          <object name="Tool"><Transform position="3 2 1"/><Body/><BoxCollider size="0.2 0.2 0.2"/></object>
        </scene>
        """;
}
