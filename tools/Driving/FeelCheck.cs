/*
 * Walks the shown nodes under a canvas once and returns a line for each finding, tagged with @@
 * and its kind. Windows are tested for their opening motion and texts for long numbers before the
 * walk skips what is no control, so one node can yield several lines.
 */
namespace Vexmoor.Driving;

public static class FeelCheck
{
    public static List<string> Faults()
    {
        List<string> faults = [];
        foreach (Transform node in Shown.Nodes().Where(node => node is RectTransform && Canvas.RootOf(node) != null))
        {
            var rect = (RectTransform)node;
            if (node.GetComponent<IUIMenu>() is { } menu)
            {
                // Looping motions are left out, so they can't pass for an opening one.
                string[] motions = [.. node.SceneObject.GetComponentsInChildren<Motion>().Where(m => !m.Loop).Select(m => m.Play).Distinct()];
                if (!motions.Any(m => m is "screenIn" or "popupIn"))
                    faults.Add($"@@MOTION {Shown.NameOf(node)} {string.Join(',', motions.Where(m => m != "redPoint"))}");
            }
            // Four digits in a row match: "1234" is listed, "1,234" is not.
            if (Shown.TextOf(node) is { } text && System.Text.RegularExpressions.Regex.IsMatch(Shown.WordsOf(text), @"\d{4}"))
                faults.Add($"@@NUM {Shown.NameOf(Shown.WindowOf(node)!)}/{node.Name} {Shown.WordsOf(text)}");
            if (!Shown.IsControl(node)) continue;
            // Without digits, rows such as Item1 and Item2 share one path, though each still adds
            // its own line.
            string path = System.Text.RegularExpressions.Regex.Replace(Shown.PathOf(node), @"\d+", "");
            if (node.GetComponent<Selectable>() is not { } control)
                faults.Add($"@@PLAIN {path} {string.Join(',', node.SceneObject.Components.ToArray().Select(c => c.GetType().Name))}");
            else if (!control.IsVeil)
            {
                // Listed only when all three are missing: a hover handler, a target sprite and a
                // graphic with alpha above 0.05.
                if (control.WhenHovered == null && control.Target?.Sprite == null && !Shown.Nodes(node).Any(n => n.GetComponent<Graphic>() is { Alpha: > 0.05f }))
                    faults.Add($"@@HOVER {path}");
                if (!control.Interactable && node.GetComponent<ButtonClickScale>() != null) faults.Add($"@@SHRINK {path}");
                if (control is Button && node.GetComponent<ClickAudio>() == null) faults.Add($"@@MUTE {path}");
            }
        }
        return faults;
    }
}
