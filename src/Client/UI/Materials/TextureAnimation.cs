namespace Vexmoor.Client;

/// <summary>Plays a sheet of equal frames on the renderer of its object, which keeps its shared material.</summary>
public sealed class TextureAnimation : Component, IUpdate
{
    public int TileX = 1;
    public int TileY = 1;
    public int StartFrame;

    /// <summary>0 plays all.</summary>
    public int FrameCount;

    /// <summary>The seconds of one pass.</summary>
    public float AnimTime = 1;

    /// <summary>Counts from the second enabling on.</summary>
    public bool RandomStart;

    public AnimWrapType WrapType;

    private readonly PropertyBlock _block = new();
    private Renderer? _renderer;
    private double _time;

    public enum AnimWrapType
    {
        Loop,

        /// <summary>After one pass only the sheet's corner pixel shows.</summary>
        Once,

        /// <summary>The last frame stays.</summary>
        Clamp,
    }

    public void Play()
    {
        _time = RandomStart ? EngineRandom.Range(0, AnimTime) : 0;
        Refresh();
    }

    public void Update()
    {
        _time += Time.Delta;
        Refresh();
    }

    public void Refresh()
    {
        if (_renderer == null)
        {
            return;
        }

        int count = FrameCount > 0 ? FrameCount : TileX * TileY;
        bool isOver = _time >= AnimTime && WrapType != AnimWrapType.Loop;
        int frame = StartFrame + (isOver ? count - 1 : TextureWindow.FrameAt(_time, AnimTime, count));
        Vector4 window = isOver && WrapType == AnimWrapType.Once ? Vector4.Zero : TextureWindow.OfFrame(frame, TileX, TileY);
        _renderer.GetPropertyBlock(_block);
        TextureWindow.Write(_block, _renderer.SharedMaterial, window);
        _renderer.SetPropertyBlock(_block);
    }

    protected override void OnCreate()
    {
        _renderer = GetComponent<Renderer>();
        if (_renderer == null)
        {
            Enabled = false;
        }
    }

    protected override void OnEnable() => Play();

    protected override void OnStart() => _time = 0;
}
