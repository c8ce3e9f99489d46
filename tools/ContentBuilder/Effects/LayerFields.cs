using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// A layer of an effect: particles that are alike, a trail, an arc, a beam, a light or a shake. The first that it has of light, shake,
/// trail, arc, beam, mesh, shell and as says which. Lengths are in cells, angles in degrees and times in seconds; "when" is the share of
/// a particle's life.
/// </summary>
public sealed record LayerFields
{
    /// <summary>Makes it a light of this radius.</summary>
    public LifeKeys? Light { get; init; }

    /// <summary>Makes it shake the view by so much.</summary>
    public LifeKeys? Shake { get; init; }

    /// <summary>Makes it a trail behind its node, so many seconds long.</summary>
    public float? Trail { get; init; }

    /// <summary>Makes it a bow with this radius, first and last angle.</summary>
    public Vector3? Arc { get; init; }

    /// <summary>Makes it a beam from its node to the one in <see cref="To"/>.</summary>
    public bool? Beam { get; init; }

    /// <summary>Makes its particles small models, from the effects' meshes.</summary>
    public string? Mesh { get; init; }

    /// <summary>Makes it a shell round the figure.</summary>
    public ShellKind? Shell { get; init; }

    /// <summary>The picture of its particles or of its strip, from the effects' shapes; of several each particle takes one.</summary>
    public string[]? As { get; init; }

    /// <summary>How many particles there are.</summary>
    public int N { get; init; } = 1;

    /// <summary>When the first is born.</summary>
    public float T { get; init; }

    /// <summary>How long it takes until the last is born. 0: all at once.</summary>
    public float During { get; init; }

    /// <summary>How long each lives; without it one round of the effect, and with 0 until that ends.</summary>
    public Spread? Life { get; init; }

    /// <summary>The node at which they are born, such as e_spine, with b: before it that of the target; without it the effect's.</summary>
    public string? On { get; init; }

    /// <summary>Whether they go along with the node. Without it those with a life of 0 do, if the effect follows.</summary>
    public bool? Follow { get; init; }

    /// <summary>Whether directions are those of the ground as the viewer sees it, not those of the effect.</summary>
    public bool Fixed { get; init; }

    /// <summary>The share of them that a weak machine shows; without it 0.6 from four on, and else all.</summary>
    public float? Weak { get; init; }

    /// <summary>Where the middle of the births is, from the node.</summary>
    public Vector3 At { get; init; }

    /// <summary>
    /// Where round that they are born, as in ["ring", 0.4]: ring with radius, first angle and sweep, disc or ball with radius, box with its
    /// sizes, row with its way, or fan with angle, first and last distance. Without it all in the middle.
    /// </summary>
    public JsonElement In { get; init; }

    /// <summary>By how many degrees a place on a ring may be off.</summary>
    public float Loose { get; init; }

    /// <summary>The direction of their flight; without it away from the middle.</summary>
    public Vector3? Go { get; init; }

    /// <summary>Cells a second in that direction.</summary>
    public Spread Speed { get; init; }

    /// <summary>The cone round the direction, in degrees.</summary>
    public float Spread { get; init; }

    /// <summary>Cells a second upward, on top.</summary>
    public Spread Lift { get; init; }

    /// <summary>How much faster they fall each second.</summary>
    public float Fall { get; init; }

    /// <summary>How strongly the air slows them.</summary>
    public float Drag { get; init; }

    /// <summary>The share of the speed that is left after touching the ground; without it they fall through.</summary>
    public float? Bounce { get; init; }

    /// <summary>The height at which they lie on the ground.</summary>
    public float Rest { get; init; }

    /// <summary>The height of hops, and how many there are a second.</summary>
    public Vector2 Hop { get; init; }

    /// <summary>Degrees a second round the middle.</summary>
    public float Swirl { get; init; }

    /// <summary>How wide they sway, and how often a second.</summary>
    public Vector2 Sway { get; init; }

    /// <summary>The target's node to which they are pulled, or where a beam ends: by itself at e_spine. With a: before it the figure's own.</summary>
    public string? To { get; init; }

    /// <summary>The further height over the life.</summary>
    public LifeKeys Up { get; init; } = 0;

    /// <summary>How far they have been pulled there over the life, from 0 to 1; by itself faster and faster.</summary>
    public LifeKeys Pull { get; init; } = new([new(0, 0), new(0.25f, 0.0625f), new(0.5f, 0.25f), new(0.75f, 0.5625f), new(1, 1)]);

    /// <summary>The height of the arch on that way.</summary>
    public float Arch { get; init; }

    /// <summary>The size over the life.</summary>
    public LifeKeys Size { get; init; } = 0.3f;

    /// <summary>A factor on the size, drawn for each.</summary>
    public Spread Vary { get; init; } = 1;

    /// <summary>Height by width.</summary>
    public float Tall { get; init; } = 1;

    /// <summary>The time in which they grow to their size, with an overshoot.</summary>
    public float Swell { get; init; }

    /// <summary>The colours over the life, from the effects' colours or the theme's tokens; in a kit also a to d.</summary>
    public JsonElement C { get; init; }

    /// <summary>The opacity over the life.</summary>
    public LifeKeys A { get; init; } = 1;

    /// <summary>How much of the picture is eaten away over the life, from 0 to 1.</summary>
    public LifeKeys Cut { get; init; } = 0;

    /// <summary>0 covers what is behind, 1 adds light to it.</summary>
    public float Glow { get; init; }

    /// <summary>Where pictures face: eye, ground, up, way, or a fixed turn [x, y, z]. Without it the eye.</summary>
    public JsonElement Face { get; init; }

    /// <summary>How much longer speed makes a picture that lies along its way.</summary>
    public float Stretch { get; init; }

    /// <summary>The first turn of a picture, in degrees: a number, [least, most], even for a share of the circle each, or out.</summary>
    public JsonElement Turn { get; init; }

    /// <summary>Degrees a second by which pictures turn.</summary>
    public Spread Spin { get; init; }

    /// <summary>Degrees a second about the three axes of a mesh.</summary>
    public Vector3 Tumble { get; init; }

    /// <summary>Whether all meshes tumble alike.</summary>
    public bool Same { get; init; }

    /// <summary>The first turn of a mesh.</summary>
    public Vector3? Pose { get; init; }

    /// <summary>Raises a picture by this share of half its height, so that 1 stands on its place.</summary>
    public float Stand { get; init; }

    /// <summary>Whether it is drawn after the other layers.</summary>
    public bool Front { get; init; }

    /// <summary>How far it is moved towards the eye; without it by its size.</summary>
    public float? Near { get; init; }

    /// <summary>How far a mesh is a shining ghost in the layer's colour, from 0 to 1.</summary>
    public float Ghost { get; init; }

    /// <summary>The time in which a shell closes from the ground up.</summary>
    public float Grow { get; init; }

    /// <summary>How many pieces a trail, an arc or a beam has.</summary>
    public int Steps { get; init; } = 10;

    /// <summary>Above 0 a beam's picture is repeated along it, each this long.</summary>
    public float Step { get; init; }

    /// <summary>The width of a trail, an arc or a beam over the life.</summary>
    public LifeKeys Wide { get; init; } = 0.2f;

    /// <summary>Whether such a strip lies flat on the ground.</summary>
    public bool Flat { get; init; }

    /// <summary>Whether a trail or an arc keeps its width to the end.</summary>
    public bool Even { get; init; }

    /// <summary>The turn of an arc about the three axes.</summary>
    public Vector3 Tilt { get; init; }

    /// <summary>How far a beam has come over the life, from 0 to 1.</summary>
    public LifeKeys Reach { get; init; } = 1;

    /// <summary>How far its rear end has followed, from 0 to 1.</summary>
    public LifeKeys Rear { get; init; } = 0;

    /// <summary>The width of the zigzag of a beam or a trail.</summary>
    public float Jag { get; init; }

    /// <summary>The time after which a beam's zigzag is a new one.</summary>
    public float Every { get; init; } = 9;

    /// <summary>The width of a beam's waves, their number, and how fast they run.</summary>
    public Vector3 Wave { get; init; }
}
