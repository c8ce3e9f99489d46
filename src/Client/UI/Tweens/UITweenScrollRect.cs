/*
 * Moves a scroll view's NormalizedPosition with a single tween, kept in a component on the same
 * object. Begin creates both when they are missing and then points the tween at the new position
 * and time, so repeated calls share one tween.
 */
namespace Vexmoor.Client;

/// <summary>Glides the scroll view on its object to a position.</summary>
public sealed class UITweenScrollRect : Component
{
    private Tween<Vector2>? _tweener;

    public static UITweenScrollRect? Begin(ScrollView? scrollRect, Vector2 normalizePos, float time)
    {
        // A destroyed view counts as missing, so callers must expect null.
        if (scrollRect is not { IsAlive: true })
        {
            return null;
        }

        UITweenScrollRect glide = scrollRect.SceneObject.GetOrAddComponent<UITweenScrollRect>();
        glide._tweener ??= Tween.To(glide, () => scrollRect.NormalizedPosition, value => scrollRect.NormalizedPosition = value,
            normalizePos, time);
        glide._tweener.Retarget(normalizePos, time);
        return glide;
    }

    public static void Stop(ScrollView? scrollRect) => scrollRect?.GetComponent<UITweenScrollRect>()?._tweener?.Kill();

    protected override void OnDisable() => _tweener?.Kill();
}
