namespace Vexmoor.Client;

/// <summary>Scrolls the texture of its renderer's own copy of the material.</summary>
public sealed class UvAnimation : Component, IUpdate
{
    /// <summary>It follows the game's time scale in place of real time.</summary>
    public bool pauseTimer;

    public Vector2 uvDefaultTiling = Vector2.One;
    public Vector2 uvDefaultOffset;

    /// <summary>Textures a second.</summary>
    public Vector2 uvOffsetSpeed;

    private Material? _material;
    private Vector2 _offset;

    public void Update()
    {
        static float Wrapped(float value) => value > 1 ? value - 1 : value < -1 ? value + 1 : value;

        if (_material == null || uvOffsetSpeed == Vector2.Zero)
        {
            return;
        }

        _offset += uvOffsetSpeed * (pauseTimer ? Time.Delta : Time.UnscaledDelta);
        _offset = new Vector2(Wrapped(_offset.X), Wrapped(_offset.Y));
        TextureWindow.SetOffset(_material, _offset);
    }

    protected override void OnStart()
    {
        _material = GetComponent<Renderer>()?.Material;
        if (_material == null)
        {
            Enabled = false;
            return;
        }

        _material.MainTextureScale = uvDefaultTiling;
        TextureWindow.SetOffset(_material, _offset = uvDefaultOffset);
    }
}
