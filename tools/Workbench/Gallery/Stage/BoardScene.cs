/*
 * Sets up a place with its camera and two avatars, then fills the board with pieces on demand.
 * Open must run first, since it yields the scenery and camera that ClearPieces aims. Each view
 * begins with ClearPieces, which swaps the parent of the pieces for an empty one, so that none of
 * an earlier view remain. The small classes at the end only choose the place.
 */
namespace Vexmoor.Workbench;

/// <summary>A board in its surroundings, with pieces, bench and avatars.</summary>
public abstract class BoardScene(string place) : GalleryScene
{
    private const float AvatarSize = 0.72f;
    private static readonly string[] Bench = ["kindle-1", "acorn-1", "piper-1", "brook-2"];

    private static readonly (string Figure, int Column, int Row)[] Prepared =
        [("mossback-2", 2, 3), ("bellows-1", 4, 3), ("acorn-2", 1, 1), ("wick-1", 3, 1), ("heron-1", 6, 1), ("lantern-3", 5, 0)];

    private static readonly string[] Fighters =
    [
        "mossback-2", "bellows-1", "brook-2", "dolmen-1", "kestrel-2", "acorn-3", "wick-1", "heron-1", "lantern-2", "stag-1",
        "bark-2", "tomb-1", "forge-1", "diver-2", "moth-2", "popgun-3", "cinder-1", "pike-1", "heather-2", "reaper-1",
    ];

    private SceneObject? _pieces;
    private Scenery _scenery = null!;
    private Camera _camera = null!;

    public void Prepare() => ShowPrepared("camera");

    public void Near() => ShowPrepared("near");

    /// <summary>Twenty different pieces strike at each other.</summary>
    public void Fight()
    {
        Transform pieces = ClearPieces("camera");
        foreach ((int i, string figure) in Fighters.Index())
        {
            bool own = i < Fighters.Length / 2;
            int line = i % 10 / 5, column = 1 + i % 5 + line;
            Vector3 field = StageProps.FieldAt(column, own ? 3 - 2 * line : 4 + 2 * line);
            ModelRenderer piece = StageProps.ShowPiece(figure, field, own, own ? 180 : 0, pieces);
            // Every fourth piece plays its skill and the others attack. Starts lie 0.37 of a clip
            // apart and wrap at 1, so i = 3 begins at 0.11 and neighbours do not move in step.
            ClipRepeater.Play(piece, i % 4 == 3 ? "skill01" : "attack01", start: i * 0.37f % 1);
        }
    }

    public void Low() => ShowAt(grade: 1);

    public void Middle() => ShowAt(grade: 2);

    protected internal override void Open()
    {
        (_scenery, _camera) = StageProps.ShowPlace(place);
        StageProps.ShowModel("figure/hare", new Vector3(4.75f, 0, -3.25f), 50, AvatarSize);
        StageProps.ShowModel("figure/fox", new Vector3(-4.75f, 0, 2), -40, AvatarSize);
    }

    protected internal override void Close() => StageProps.SetGrade(StageProps.UsualGrade);

    private void ShowAt(int grade)
    {
        // Prepare puts the usual grade back, so the chosen grade has to be set after it.
        Prepare();
        StageProps.SetGrade(grade);
    }

    private void ShowPrepared(string viewpoint)
    {
        Transform pieces = ClearPieces(viewpoint);
        foreach ((string figure, int column, int row) in Prepared)
        {
            StageProps.ShowPiece(figure, StageProps.FieldAt(column, row), parent: pieces);
        }

        foreach ((int i, string figure) in Bench.Index())
        {
            // The four stand 1.1 apart, from x = -3.85 to -0.55.
            StageProps.ShowPiece(figure, new Vector3(1.1f * i - 3.85f, 0.02f, -5.55f), parent: pieces);
        }
    }

    private Transform ClearPieces(string viewpoint)
    {
        StageProps.SetGrade(StageProps.UsualGrade);
        _scenery.Viewpoint = viewpoint;
        _scenery.Aim(_camera);
        // There is nothing to destroy on the first call. Later the old parent takes its pieces
        // with it.
        _pieces?.DestroyNow();
        _pieces = new SceneObject("Pieces");
        return _pieces.Transform;
    }
}

/// <summary>The moor at dusk.</summary>
public sealed class BoardMoor() : BoardScene("moor");

/// <summary>The harbour by night.</summary>
public sealed class BoardHarbour() : BoardScene("harbour");

/// <summary>The clockmaker's workshop.</summary>
public sealed class BoardWorkshop() : BoardScene("workshop");

/// <summary>The garden in snow.</summary>
public sealed class BoardSnow() : BoardScene("snow");

/// <summary>The moor with the second board of a team.</summary>
public sealed class BoardTeam() : BoardScene("moor-team");
