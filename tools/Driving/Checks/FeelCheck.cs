/*
 * Goes through the windows that are shown, asks HasEntrance about each window and FaultOf about
 * each node in it, and returns the answers as text. FaultOf gives null for a node without a fault
 * and stops at the first one it finds, so a node with two faults shows the second only after the
 * first is mended.
 */
namespace Vexmoor.Driving;

/// <summary>Finds windows without a motion, and things to click that lack a sound, the keyboard or a look under the mouse.</summary>
public static class FeelCheck
{
    /// <summary>
    /// An alpha must exceed this to count: a graphic at 0.05 or less is taken as invisible.
    /// </summary>
    private const float FaintestAlpha = 0.05f;

    private static readonly string[] Entrances = ["screenIn", "popupIn", "scrim", "dropdown", "tipIn", "toast", "reward"];

    /// <summary>These are moved by their own code, or are clear layers for things that move.</summary>
    private static readonly Type[] SelfMoving =
    [
        typeof(UIInit), typeof(UIHallMain), typeof(UIBattle), typeof(UIBattleLoading), typeof(UIPopupPlayerMenu), typeof(UIPopupTips),
        typeof(UIPopupAwardFly), typeof(UITopTipWindow), typeof(UIBarragePanel), typeof(UIPopupBulletScreen),
    ];

    /// <summary>One line a fault, beginning with the object's path.</summary>
    public static List<string> Faults()
    {
        List<string> faults = [];
        foreach (Transform window in Shown.Nodes().Where(node => node.GetComponent<IUIMenu>() != null))
        {
            if (!HasEntrance(window))
            {
                faults.Add($"{Shown.NameOf(window)}: opens without a motion; give it <With.Motion play=\"screenIn\"/> or popupIn");
            }

            foreach (Transform node in Shown.Nodes(window))
            {
                if (FaultOf(node) is { } fault)
                {
                    faults.Add($"{Shown.PathOf(node)}: {fault}");
                }
            }
        }

        return faults;
    }

    /// <summary>
    /// Types are compared exactly, so a class derived from a listed one still needs a motion.
    /// Motions on inactive children count too.
    /// </summary>
    private static bool HasEntrance(Transform window) => SelfMoving.Contains(window.GetComponent<IUIMenu>()!.GetType())
        || window.SceneObject.GetComponentsInChildren<Motion>(includeInactive: true).Exists(motion => Entrances.Contains(motion.Play));

    private static string? FaultOf(Transform node)
    {
        if (node.GetComponent<Selectable>() is not { } control)
        {
            // Figures are no buttons.
            return node.GetComponent<IPointerClickHandler>() is null or ModelView or ModelTouchArea
                ? null
                : "takes clicks but is no button, so it has neither a sound nor the keyboard";
        }

        // A control that is off or only a veil passes here, before the tests for the keyboard and
        // the mouse.
        if (!control.Enabled || control.IsVeil)
        {
            return null;
        }

        if (!control.Interactable && node.GetComponent<ButtonClickScale>() != null)
        {
            return "is a shrinking button, which the keyboard cannot reach";
        }

        // One visible graphic is enough, be it on the node, below it or the control's target,
        // which may lie elsewhere. With WhenHovered set, a control passes even without one.
        bool canBrighten = Shown.Nodes(node).Prepend(node).Select(part => part.GetComponent<Graphic>()).Append(control.Target)
            .Any(graphic => graphic is { Enabled: true, Alpha: > FaintestAlpha });
        return canBrighten || control.WhenHovered != null ? null : "shows nothing under the mouse; give it whenHovered or isCatchArea";
    }
}
