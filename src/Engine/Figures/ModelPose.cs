namespace Vexmoor.Engine;

/// <summary>How the parts of one model stand. Clips are mixed by their values, so that a part between two poses keeps its shape.</summary>
public sealed class ModelPose(Model model)
{
    // Values are stored as offsets from the rest pose, so a clip without a track contributes the rest pose.
    private readonly Offset[] _offsets = new Offset[model.Parts.Length];
    private readonly Matrix4x4[] _matrices = new Matrix4x4[model.Parts.Length];

    public float Fade { get; private set; } = 1;

    public float Flash { get; private set; }

    /// <summary>From each part into the model's space, as of the last <see cref="Solve"/>.</summary>
    public ReadOnlySpan<Matrix4x4> Matrices => _matrices;

    public void Rest()
    {
        Array.Clear(_offsets);
        (Fade, Flash) = (1, 0);
    }

    /// <summary>Mixes in the tracks as they are at that time. The weights since <see cref="Rest"/> should not pass 1.</summary>
    public void Add(ReadOnlySpan<MotionTrack> tracks, float time, float weight)
    {
        foreach (MotionTrack track in tracks)
        {
            if (model.IndexOf(track.Part) is not (>= 0 and var part))
            {
                continue;
            }

            Vector3 value = track.Evaluate(time);
            switch (track.Channel)
            {
                case MotionChannel.Move:
                    _offsets[part].Move += value * weight;
                    break;
                case MotionChannel.Turn:
                    // Angles are wrapped, so that fading out of a full spin does not unwind it.
                    _offsets[part].Turn += (value - 360 * Vector3.Round(value / 360)) * weight;
                    break;
                case MotionChannel.Scale:
                    _offsets[part].Growth += (value - Vector3.One) * weight;
                    break;
                case MotionChannel.Fade:
                    Fade += (value.X - 1) * weight;
                    break;
                default:
                    Flash += value.X * weight;
                    break;
            }
        }
    }

    /// <summary>Works out the matrices; <paramref name="now"/> is the clock of the parts that spin for ever.</summary>
    public void Solve(double now)
    {
        for (int i = 0; i < _matrices.Length; i++)
        {
            ModelPart part = model.Parts[i];
            Offset offset = _offsets[i];
            Matrix4x4 matrix = part.Rest;
            if (part.Spin != Vector3.Zero)
            {
                matrix = ModelPart.Turn(new Vector3(Spun(part.Spin.X), Spun(part.Spin.Y), Spun(part.Spin.Z))) * matrix;
            }

            if (offset.Turn != Vector3.Zero)
            {
                matrix = ModelPart.Turn(offset.Turn) * matrix;
            }

            matrix = Matrix4x4.CreateScale(Vector3.One + offset.Growth) * matrix;
            matrix.Translation += offset.Move;
            _matrices[i] = matrix * (part.Parent < 0 ? Matrix4x4.CreateScale(model.Size) : _matrices[part.Parent]);
        }

        float Spun(float speed) => (float)(speed * now % 360);
    }

    private record struct Offset(Vector3 Move, Vector3 Turn, Vector3 Growth);
}
