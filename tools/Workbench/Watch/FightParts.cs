/*
 * Finds the cost of parts of a fight's picture by drawing frames while one of them is switched
 * off. Measure cycles through Parts; Hide and Lower switch something off and return the action
 * that brings it back, and MatchBench.Row formats the result. A part's cost is the gap between its
 * row and the one with everything. A fight must already be showing when Measure is called.
 */
namespace Vexmoor.Workbench;

/// <summary>
/// What the parts of a fight's frame cost: the frames without each of them. They take turns, because a fight gets emptier.
/// </summary>
internal static class FightParts
{
    /// <summary>
    /// Six turns of 20 frames give 120 measured frames for a part.
    /// </summary>
    private const int Turns = 6, FramesOfATurn = 20;

    /// <summary>
    /// The components are looked up anew at each turn, since pieces and effects come and go during
    /// the fight.
    /// </summary>
    private static readonly (string Name, Func<Action> Hide)[] Parts =
    [
        ("- with everything", () => () => { }),
        ("- without the UI", () => Hide([UIScreen.Camera])),
        ("- without figures", () => Hide(All<ModelRenderer>().Where(model => model.Model is { Nodes.Length: > 0 }))),
        ("- without their outlines", () => Lower(StageQuality.Current with { FigureOutlines = false })),
        ("- with fine meshes alone", () => Lower(StageQuality.Current with { FarMeshes = false })),
        ("- without glows and mist", () => Lower(StageQuality.Current with { Glows = false })),
        ("- without effects", () => Hide(All<ParticleSystem>())),
    ];

    public static IEnumerable<string[]> Measure()
    {
        // Counted once before the first turn, so the rows share this number even if pieces fall
        // meanwhile.
        int pieces = MatchBench.ShownPieces;
        List<FrameCost>[] frames = [.. Parts.Select(_ => new List<FrameCost>())];
        var spent = new TimeSpan[Parts.Length];
        for (int turn = 0; turn < Turns * Parts.Length; turn++)
        {
            int part = turn % Parts.Length;
            Action showAgain = Parts[part].Hide();

            // The first frame may draw the backdrop anew.
            FrameCost.OfOne();
            FrameCost.OfOne();
            // Read after the two uncounted frames, so their processor time stays out as well.
            TimeSpan before = Environment.CpuUsage.TotalTime;
            frames[part].AddRange(Enumerable.Range(0, FramesOfATurn).Select(_ => FrameCost.OfOne()));
            spent[part] += Environment.CpuUsage.TotalTime - before;
            showAgain();
        }

        // The measuring is done by now; only the formatting waits until the rows are enumerated.
        return Parts.Index().Select(part => MatchBench.Row(part.Item.Name, pieces, frames[part.Index], spent[part.Index]));
    }

    private static IEnumerable<T> All<T>()
        where T : Component =>
        Scene.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.GetComponentsInChildren<T>());

    private static Action Hide(IEnumerable<Component> components)
    {
        // The array fixes which components were enabled at this moment. A lazy query would find
        // none of them when showing again, and those that were off before must stay off.
        Component[] hidden = [.. components.Where(component => component.Enabled)];
        Array.ForEach(hidden, component => component.Enabled = false);
        return () => Array.ForEach(hidden, component => component.Enabled = true);
    }

    private static Action Lower(StageQuality quality)
    {
        StageQuality.Override = quality;
        // Goes back to no override at all, not to one that was set earlier.
        return () => StageQuality.Override = null;
    }
}
