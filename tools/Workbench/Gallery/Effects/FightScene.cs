/*
 * Freezes a whole fight for one picture. `Open` sets up the board through `BoardMoor`, adds the
 * bench and the pieces, then walks `Actions`, turning each caster, starting its clip and running
 * its effect forward to the wanted moment. `Actions` refers to pieces by their index in `Pieces`,
 * so the two tables must change together. The two public states differ only in the quality grade,
 * which outlives the scene's objects and is therefore put back on closing.
 */
namespace Vexmoor.Workbench;

/// <summary>A fight at its height: many skills and blows at once, each at its best moment when the picture is taken.</summary>
public sealed class FightScene : GalleryScene
{
    private static readonly string[] Bench = ["kindle-1", "acorn-1", "piper-1", "selkie-2", "tomb-1"];

    /// <summary>
    /// The order matters, since `Actions` counts into this list: a piece inserted in the middle
    /// would shift the casters and targets behind it.
    /// </summary>
    private static readonly (string Figure, int Column, int Row, bool IsOwn)[] Pieces =
    [
        ("nanny-2", 0, 5, false), ("mossback-2", 3, 4, true), ("fencer-1", 2, 6, false), ("wick-1", 5, 5, false), ("popgun-1", 7, 5, false),
        ("brook-2", 1, 2, true), ("kindle-2", 2, 2, false), ("heather-2", 3, 1, true), ("menhir-2", 4, 0, true), ("cloud-1", 1, 0, true),
        ("dolmen-1", 5, 3, true), ("heron-1", 6, 3, false), ("acorn-2", 6, 1, true), ("reaper-1", 7, 1, false),
    ];

    /// <summary>Which script, how far it has come in the picture, the piece that plays it and the one that it is aimed at.</summary>
    private static readonly (string Script, float Moment, int Caster, int Target)[] Actions =
    [
        ("skill-nanny", 0.85f, 0, 1), ("mossback", 1, 1, 0), ("skill-cloud", 1.25f, 9, 2), ("skill-menhir", 1.0f, 8, 3),
        ("skill-heather", 1.1f, 7, 10), ("skill-reaper", 0.9f, 13, 12), ("hit-critical", 0.1f, 11, 10), ("hit-strike", 0.1f, 5, 6),
        ("bits-tide", 0.12f, 5, 6), ("cast-sylvan", 0.3f, 7, 10), ("cast-stone", 0.45f, 8, 3), ("swing", 0.1f, 6, 5),
    ];

    /// <summary>
    /// No time may pass before the picture, or the effects would run on from the moments given in
    /// `Actions`.
    /// </summary>
    protected internal override float SettleSeconds => 0;

    public void Fine() => StageProps.SetGrade(StageProps.UsualGrade);

    public void Low() => StageProps.SetGrade(1);

    protected internal override void Close() => Fine();

    protected internal override void Open()
    {
        new BoardMoor().Open();
        StageProps.SetGrade(StageProps.UsualGrade);
        Transform root = new SceneObject("Fight").Transform;
        foreach ((int place, string? figure) in Bench.Index())
        {
            StageProps.ShowModel($"figure/{figure}", new Vector3((1.1f * place) - 3.85f, 0.02f, -5.55f));
        }

        // `ConvertAll` keeps the order, so an index into `Pieces` is valid for this array too.
        ModelRenderer[] pieces =
            Array.ConvertAll(Pieces, piece => ShowPiece(piece.Figure, StageProps.FieldAt(piece.Column, piece.Row), piece.IsOwn));
        foreach ((string? script, float moment, int caster, int target) in Actions)
        {
            // The direction runs from the target to the caster, so the caster's forward axis
            // points away from its target. Swapping the operands would turn the piece round.
            pieces[caster].Transform.Rotation =
                Quaternion.LookRotation(pieces[caster].Transform.Position - pieces[target].Transform.Position);
            ClipRepeater.Play(pieces[caster], script.StartsWith("skill-", StringComparison.Ordinal) ? "skill01" : "attack01", start: 0.6f);
            EffectShow.Create(EffectScript.Of(script), root, SideOf(Pieces[caster].IsOwn), pieces[caster], pieces[target]).RunTo(moment);
        }
    }

    private static EffectSide SideOf(bool isOwn) => isOwn ? EffectSide.Own : EffectSide.Other;

    private static ModelRenderer ShowPiece(string figure, Vector3 place, bool isOwn)
    {
        ModelRenderer piece = StageProps.ShowPiece(figure, place, isOwn);
        EffectPlayer ring = EffectPlayer.Spawn("stand", piece.Transform)!;
        ring.Side = SideOf(isOwn);
        // Runs the ring one second ahead, because with no settling time the picture would
        // otherwise catch it at its very start.
        ring.Simulate(1);
        return piece;
    }
}
