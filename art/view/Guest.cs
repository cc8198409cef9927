/*
 * Adds one more thing to the scene from a text whose parts are separated by colons. Invite shows
 * and places it, turns it if a fourth part is given, and calls Pose only if both clip and share
 * are there.
 */
using System.Globalization;

namespace Noxel.Art;

/// <summary>
/// A creature or thing to add to the scene, written as "with:template:place:turn:clip:share", for example
/// with:World/Monster/mdMonster:1,0,2:90:walking:0.3.
/// </summary>
internal static class Guest
{
    public static void Invite(string text)
    {
        var parts = text.Split(':');
        var name = "Embeded/" + parts[1];
        var guest = Stage.Show(name);
        guest.Transform.Position = Shot.Place(parts[2]);
        if (parts.Length > 3) guest.Transform.Euler = new(0, float.Parse(parts[3], CultureInfo.InvariantCulture), 0);
        if (parts.Length > 5) Pose(guest, Assets.Get<Model>(name)!.Clip(parts[4])!, float.Parse(parts[5], CultureInfo.InvariantCulture));
    }

    private static void Pose(SceneObject guest, ModelClip clip, float share)
    {
        // Several joints may have the same name, and all of them follow the track. A track without
        // a joint does nothing.
        var joints = guest.AllInChildren<Transform>().ToLookup(joint => joint.Name);
        foreach (var track in clip.Tracks)
        {
            foreach (var joint in joints[track.Node])
            {
                // A share of 0.3 in a clip of length 2 reads the track at 0.6. Where a track
                // yields no value, the joint keeps its own.
                if (track.TryPosition(share * clip.Length, out var position)) joint.LocalPosition = position;
                if (track.TryRotation(share * clip.Length, out var rotation)) joint.LocalRotation = rotation;
                if (track.TryScale(share * clip.Length, out var scale)) joint.LocalScale = scale;
            }
        }
    }
}
