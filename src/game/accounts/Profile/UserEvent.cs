/*
 * Names the events that go through UserService; SelfInfoService dispatches UPDATED there after
 * filling SelfInfo.
 */
namespace Noxel.User;

public sealed class UserEvent(string name) : GameEvent(name)
{
    /// <summary>The whole profile was loaded anew.</summary>
    public const string UPDATED = "userUpdated";
    public const string ATTACHED_FACEBOOK = "userAttachedFacebook";
    public const string DETACHED_FACEBOOK = "userDetachedFacebook";
}
