/*
 * Applies a stored parameter to an animator, choosing the setter by its type; the matching getter
 * can't throw, because the type was just tested.
 */
namespace ZelkCommons.Animations;

public static class AnimatorExtensions
{
    public static void SetParam(this Animator animator, AnimatorParamValue value)
    {
        switch (value.Type)
        {
            case AnimatorParamType.FLOAT: animator.SetFloat(value.NameHash, value.GetFloat()); break;
            case AnimatorParamType.INT: animator.SetInt(value.NameHash, value.GetInt()); break;
            case AnimatorParamType.BOOL: animator.SetBool(value.NameHash, value.GetBool()); break;
            // The set trigger is tested first; the next case takes the one that is to be reset.
            case AnimatorParamType.TRIGGER when value.IsSetTrigger(): animator.SetTrigger(value.NameHash); break;
            case AnimatorParamType.TRIGGER: animator.ResetTrigger(value.NameHash); break;
        }
    }
}
