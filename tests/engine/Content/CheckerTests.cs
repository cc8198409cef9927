/*
 * Runs ContentChecker over a folder of deliberately wrong files and compares the mistakes, as text
 * with file and line, with an exact list. Write serves here to fill the folder; the checker is
 * then given the folder's path and reads the files itself. A run can also take rules, such as the
 * nested UniqueLabels, which look at finished templates and report an object together with a
 * message. Picky stands outside the class and fails on purpose while its fields are being set.
 */
namespace Engine.Tests;

public class CheckerTests : ContentFixture
{
    [Fact]
    public void Every_mistake_of_all_files_comes_in_one_run_with_its_line()
    {
        // pfGood is the counterexample and must add nothing to the list. pfA and pfB use each
        // other, so the checker has to end the circle and report it once in each file. pfMoved is
        // well formed by itself: it fails because its controller's clip moves an object "Leaf"
        // that it doesn't have.
        Write(
            ("pfGood", """<object name="pfGood"><Furniture Handle="."/></object>"""),
            ("pfXml", "<object name='pfXml'>\n<Hinge>\n</object>"),
            ("pfWrong", """
                <object name="pfWrong" colour="red" layer="40">
                  <Transform position="1 2" scale="1 -1 1" size="3"/>
                  <Furnitur/>
                  <Furniture weight="heavy" wings="2" state="ajar"
                    Handle="Nowhere" Hinge="." Effect="pfGone">
                    <Distances><thing/><item NextState="far"/></Distances>
                    <OnShown><call component="Furniture" method="Sing"/><call path="Up" component="Furniture" method="Hear"/></OnShown>
                  </Furniture>
                  <object/>
                  <use template="pfgood" name="a"><at path="Lid"/></use>
                </object>
                """),
            ("pfA", "<object name='pfA'>\n<use template='pfB' name='b'/></object>"),
            ("pfB", "<object name='pfB'>\n<use template='pfA' name='a'/></object>"),
            ("Scenes/Main.scene.xml", "<scene>\n<object name='a'>\n<Engine.Nothing/></object></scene>"),
            ("Embeded/mt.material.xml", "<material shader='velvet'/>"),
            ("Embeded/cl.clip.xml", """
                <clip length="1">
                  <track path="Leaf" field="Position"><key t="0" v="0 0"/><key t="1" v="0 0 0"/></track>
                  <track field="Furniture.Wings"><key t="0" v="0"/></track>
                </clip>
                """),
            ("Embeded/ac.animator.xml", """
                <animator start="gone">
                  <param name="Open"/>
                  <state name="a" clip="cl"><event at="2" call="X"/></state>
                  <go from="a" to="b" when="Open"/>
                  <go from="a" to="a" when="!Shut Open>>1"/>
                </animator>
                """),
            ("pfMoved", "<object name='pfMoved'>\n\n<Animator controller='ac'/></object>"));

        // Cuts the common folder to keep the expected lines short; the scene keeps its folder
        // because it lies elsewhere.
        var mistakes = ContentChecker.Run(ContentFolder).Select(mistake => mistake.ToString().Replace("Embeded/", "")).ToList();

        Assert.Equal(
            [
                "ac.animator.xml(1): There is no state \"gone\" to start with.",
                "ac.animator.xml(3): An event's \"at\" lies between 0 and 1, the clip's end.",
                "ac.animator.xml(4): There is no state \"b\".",
                "ac.animator.xml(5): There is no parameter Shut.",
                "ac.animator.xml(5): \"Open>>1\" is no condition.",
                "cl.clip.xml(2): \"0 0\" is no Vector3.",
                "cl.clip.xml(3): There is no field Furniture.Wings to animate.",
                "mt.material.xml: Can't be read as Material: There is no shader \"velvet\".",
                "pfA.template.xml(2): pfB uses itself.",
                "pfB.template.xml(2): pfA uses itself.",
                "pfMoved.template.xml(3): The clip of a finds no \"Leaf\" with LocalPosition.",
                "pfWrong.template.xml(1): <object> has no attribute colour.",
                "pfWrong.template.xml(1): layer is a number from 0 to 31, not \"40\".",
                "pfWrong.template.xml(2): position can't be \"1 2\".",
                "pfWrong.template.xml(2): A scale can't be negative.",
                "pfWrong.template.xml(2): <Transform> has no attribute size.",
                "pfWrong.template.xml(3): There is no component class Furnitur.",
                "pfWrong.template.xml(4): \"heavy\" is no number.",
                "pfWrong.template.xml(4): Furniture has no field wings.",
                "pfWrong.template.xml(4): \"ajar\" is no DoorState.",
                "pfWrong.template.xml(5): There is no Template pfGone.",
                "pfWrong.template.xml(5): There is no object at \"Nowhere\".",
                "pfWrong.template.xml(5): The object at \".\" has no IHinge.",
                "pfWrong.template.xml(6): Distances holds items, not <thing>.",
                "pfWrong.template.xml(6): \"far\" is no DoorState.",
                "pfWrong.template.xml(7): Furniture has no method Sing without an argument.",
                "pfWrong.template.xml(7): There is no object at \"Up\".",
                "pfWrong.template.xml(9): The object needs a name.",
                "pfWrong.template.xml(10): pfgood is spelled pfGood on the disk.",
                "pfWrong.template.xml(10): a has no object at \"Lid\".",
                "pfXml.template.xml(3): The 'Hinge' start tag on line 2 position 2 does not match the end tag of 'object'. Line 3, position 3.",
                "Scenes/Main.scene.xml(3): There is no component class Engine.Nothing.",
            ],
            mistakes);
    }

    [Fact]
    public void Rules_see_all_templates_and_report_files_and_lines()
    {
        Write(
            ("pfChair", "<object name='pfChair'>\n<Furniture label='x'/></object>"),
            ("pfHouse", "<object name='pfHouse'>\n<use template='pfChair' name='a'/>\n<use template='pfChair' name='b'>\n<Furniture label='y'/></use>\n<object name='Child'/></object>"));

        var mistakes = ContentChecker.Run(ContentFolder, new UniqueLabels());

        Assert.Equal(["Embeded/pfChair.template.xml(2): x again", "Embeded/pfHouse.template.xml(5): a child"], mistakes.Select(mistake => mistake.ToString()));
    }

    [Fact]
    public void A_component_that_fails_on_its_fields_is_a_mistake()
    {
        Write(("pfBad", "<object name='pfBad'><Picky/></object>"));
        // The exception comes from the component and not from a certain line, so the mistake names
        // only the file, the exception's type and its message.
        var mistake = Assert.Single(ContentChecker.Run(ContentFolder));
        Assert.Equal("Embeded/pfBad.template.xml: InvalidOperationException: no taste", mistake.ToString());
    }

    private sealed class UniqueLabels : ITemplateRule
    {
        /// <summary>
        /// Lives as long as the rule, so labels are compared across templates and not just within
        /// one. A second run needs a new instance, or every label would count as seen.
        /// </summary>
        private readonly HashSet<string> _seen = [];

        public void Check(Template template, Action<EngineObject, string> mistake)
        {
            // A master is not active in any scene, so inactive objects have to be included.
            foreach (var furniture in template.Master.AllInChildren<Furniture>(inactive: true))
            {
                if (!_seen.Add(furniture.Label)) mistake(furniture, $"{furniture.Label} again");
            }
            foreach (var child in template.Master.Children.Where(child => child.Name == "Child")) mistake(child, "a child");
        }
    }
}

/// <summary>
/// Templates name it by its class name, as in &lt;Picky/&gt;.
/// </summary>
public class Picky : SceneComponent
{
    protected override void OnFieldsSet() => throw new InvalidOperationException("no taste");
}
