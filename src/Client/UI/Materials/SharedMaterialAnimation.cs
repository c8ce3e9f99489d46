namespace Vexmoor.Client;

/// <summary>
/// Animates the shared material of its renderer in real time, once a frame for all who use it.
/// The first enabled component of a kind decides how; later ones with the same material only keep it running.
/// </summary>
public abstract class SharedMaterialAnimation : Component
{
    private static readonly Dictionary<(Type Kind, Material Material), Playing> Running = [];

    private Material? _material;

    static SharedMaterialAnimation() => FrameLoop.Add(FramePhase.Update, ShowAll);

    protected abstract Playing Begin(Material material);

    protected override void OnEnable()
    {
        _material = GetComponent<Renderer>()?.SharedMaterial;
        if (_material == null)
        {
            return;
        }

        if (!Running.TryGetValue((GetType(), _material), out Playing? playing))
        {
            Running[(GetType(), _material)] = playing = Begin(_material);
        }

        playing.RefCount++;
        playing.Show(Time.Unscaled);
    }

    protected override void OnDisable()
    {
        if (_material != null && --Running[(GetType(), _material)].RefCount == 0
            && Running.Remove((GetType(), _material), out Playing? playing))
        {
            playing.End();
        }

        _material = null;
    }

    private static void ShowAll()
    {
        foreach (Playing playing in Running.Values)
        {
            playing.Show(Time.Unscaled);
        }
    }

    /// <summary>The animation of one material.</summary>
    protected abstract class Playing
    {
        public int RefCount { get; set; }

        public abstract void Show(double time);

        public virtual void End()
        {
        }
    }
}
