namespace Vexmoor.Client;

/// <summary>
/// Drives animators from code. It wakes one that has switched itself off, and does nothing while the animator's object is inactive.
/// </summary>
public static class AnimatorUtil
{
    /// <summary>Switches the animator on, and lets it switch itself off when its animation is over.</summary>
    public static void ActiveAnimator(Animator? animator)
    {
        if (animator is not { IsAlive: true })
        {
            return;
        }

        AnimatorAutoDisable watcher = animator.SceneObject.GetOrAddComponent<AnimatorAutoDisable>();
        if (animator.Enabled)
        {
            return;
        }

        animator.Enabled = true;
        watcher.Enabled = true;
    }

    public static void DoPlay(Animator? animator, string name, float normalizedTime = 0) => Wake(animator)?.Play(name, normalizedTime);

    public static void DoCrossFade(Animator? animator, string name, float fadeTime, float offsetSeconds = 0) =>
        Wake(animator)?.CrossFade(name, fadeTime, offsetSeconds);

    public static void DoSetTrigger(Animator? animator, string paramName) => Wake(animator)?.SetTrigger(paramName);

    public static void DoSetBool(Animator? animator, string paramName, bool value) =>
        WakeFor(animator, paramName)?.SetBool(paramName, value);

    public static void DoSetFloat(Animator? animator, string paramName, float value) =>
        WakeFor(animator, paramName)?.SetFloat(paramName, value);

    public static void DoSetInteger(Animator? animator, string paramName, int value) =>
        WakeFor(animator, paramName)?.SetInteger(paramName, value);

    /// <summary>Controllers hold no texts: this only wakes the animator.</summary>
    public static void DoSetString(Animator? animator, string paramName, string value) => WakeFor(animator, paramName);

    /// <summary>Starts the animator again from its first state.</summary>
    public static void DoReActive(Animator animator)
    {
        ActiveAnimator(animator);
        animator.SceneObject.SetActive(false);
        animator.SceneObject.SetActive(true);
    }

    /// <summary>Whether the animator's object is active and its controller has the parameter.</summary>
    public static bool CheckExitParam(Animator? animator, string paramName) => IsShown(animator) && animator!.HasParameter(paramName);

    private static bool IsShown(Animator? animator) => animator is { IsAlive: true, SceneObject.ActiveInHierarchy: true };

    private static Animator? Wake(Animator? animator)
    {
        if (!IsShown(animator))
        {
            return null;
        }

        ActiveAnimator(animator);
        return animator;
    }

    private static Animator? WakeFor(Animator? animator, string paramName)
    {
        if (!IsShown(animator) || animator!.HasParameter(paramName))
        {
            return Wake(animator);
        }

        Log.Error($"{animator.SceneObject}不存在参数：{paramName}");
        return null;
    }
}
