/*
 * Checks how SelectService turns what the player looks at into selection events and outlines. Look
 * assigns things to Service.Selected one after another, as a glance in each frame would, and Told
 * records the events from the moment it is called. Call Told after the steps whose events don't
 * matter.
 */
namespace Noxel.Tests.Level.World.Selection;

public class SelectTests() : RoomFixture("""
    <object name="pfA"><LampModel/>
      <object name="Shade"><MeshRenderer/><MaterialSelectionComponent/></object>
      <object name="Neighbour"><MeshRenderer/><MaterialSelectionComponent targetParent="pfB"/></object>
    </object>
    <object name="pfB"><LampModel/></object>
    """)
{
    private static SelectService Service => Get<SelectService>();
    private static ISelectable A => Thing<ISelectable>("pfA");
    private static ISelectable B => Thing<ISelectable>("pfB");

    [Fact]
    public void One_thing_is_selected_and_each_change_is_told_once()
    {
        var told = Told();
        Look(A, A, B, null, null);
        // Repeated values are silent, and a change from A to B deselects A before it selects B.
        Assert.Equal([(SelectEvent.SELECTED, A), (SelectEvent.DESELECTED, A), (SelectEvent.SELECTED, B), (SelectEvent.DESELECTED, B)], told);
        Assert.Null(Service.GetSelectedComponent<ISelectable>());
    }

    [Fact]
    public void When_selection_is_allowed_again_the_thing_that_the_player_still_looks_at_is_selected()
    {
        Look(A);
        Player.SelectionEnabled = false;
        var told = Told();
        Look(null, null, null);
        Assert.Equal([(SelectEvent.DESELECTED, A)], told);
        Look(A, A);
        // While selection is forbidden, the service remembers the thing but the thing itself is
        // not marked.
        Assert.Equal((A, false), (Service.Selected, A.Selected));
        Player.SelectionEnabled = true;
        // A is assigned again although the service already holds it, so an equal value must not
        // simply be ignored here.
        Look(A, A);
        Assert.True(A.Selected);
        Assert.Equal((SelectEvent.SELECTED, A), told[^1]);
    }

    [Fact]
    public void Only_the_things_own_parts_are_outlined_and_an_inactive_thing_can_not_be_used()
    {
        Look(A);
        // Neighbour is a child of pfA, but its targetParent is pfB, so it stays without an
        // outline.
        Assert.Equal([true, false], A.Target.AllInChildren<MaterialSelectionComponent>().Select(part => part.Selected));
        Assert.Same(A, Service.GetSelectedComponent<ISelectable>());
        A.Target.Active = false;
        Assert.Null(Service.GetSelectedComponent<ISelectable>());
    }

    private void Look(params ISelectable?[] things)
    {
        foreach (var thing in things) Service.Selected = thing;
    }

    private List<(string, ISelectable)> Told()
    {
        List<(string, ISelectable)> told = [];
        Service.AddAllEventListener(evt => told.Add((evt.Name, ((SelectEvent)evt).LocationObject)));
        return told;
    }
}
