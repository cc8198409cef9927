/*
 * Checks the conventions of transforms: the direction of turns, the range of Euler angles, and how
 * a pose behaves below a parent. Comparisons go through Near, because rotations leave small
 * rounding errors.
 */
namespace Engine.Tests;

public class TransformTests : HostFixture
{
    /// <summary>
    /// A turn about z is a roll around the forward axis, so the last case leaves that axis where it
    /// is.
    /// </summary>
    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)] // to the right
    [InlineData(90, 0, 0, 0, -1, 0)] // down
    [InlineData(0, 0, 90, 0, 0, 1)]
    public void Positive_turns_go_right_and_down(float x, float y, float z, float forwardX, float forwardY, float forwardZ)
    {
        var o = new SceneObject("a");
        o.Transform.Euler = new Vector3(x, y, z);
        Near(new Vector3(forwardX, forwardY, forwardZ), o.Transform.Forward);
    }

    [Theory]
    [InlineData(0, -90, 0, 0, 270, 0)]
    [InlineData(30, 40, 50, 30, 40, 50)]
    [InlineData(-30, 200, 350, 330, 200, 350)]
    [InlineData(90, 0, 0, 90, 0, 0)]
    public void Euler_angles_are_reported_from_0_to_360(float x, float y, float z, float readX, float readY, float readZ)
    {
        var read = Angles.ToEuler(Angles.FromEuler(x, y, z));
        Near(new Vector3(readX, readY, readZ), read, 0.02f);
    }

    [Fact]
    public void A_new_parent_keeps_the_chosen_pose()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Position = new Vector3(5, 0, 0);
        parent.Euler = new Vector3(0, 90, 0);
        parent.LocalScale = new Vector3(2);
        var world = new SceneObject("world").Transform;
        var local = new SceneObject("local").Transform;
        world.Position = local.Position = new Vector3(1, 2, 3);

        // With true the pose in the world is kept, so the scale stays 1 below a parent scaled by
        // 2. With false the local values are kept and the place in the world changes.
        world.SetParent(parent, true);
        local.SetParent(parent, false);
        Near(new Vector3(1, 2, 3), world.Position);
        Near(Vector3.One, world.Scale);
        Near(new Vector3(1, 2, 3), local.LocalPosition);
        // The parent's scale makes (1, 2, 3) into (2, 4, 6), its turn by 90 degrees makes that (6,
        // 4, -2), and its position adds 5 to x.
        Near(new Vector3(5 + 6, 4, -2), local.Position);

        parent.Position = Vector3.Zero;
        // The parent moved by -5 along x and takes the child from 1 to -4.
        Near(new Vector3(-4, 2, 3), world.Position);
        Near(world.Position, parent.ToWorld(parent.ToLocal(world.Position)));
    }

    [Fact]
    public void A_transform_cannot_stand_below_itself()
    {
        var parent = new SceneObject("parent").Transform;
        var child = new SceneObject("child").Transform;
        child.SetParent(parent, false);
        Assert.Throws<ArgumentException>(() => parent.SetParent(child, false));
    }

    private static void Near(Vector3 wanted, Vector3 real, float by = 1e-4f) =>
        Assert.True(Vector3.Distance(wanted, real) < by, $"wanted {wanted}, was {real}");
}
