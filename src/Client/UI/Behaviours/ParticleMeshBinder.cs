namespace Vexmoor.Client;

/// <summary>Keeps an emitter drawing, or emitting from, the mesh that a renderer shows.</summary>
public sealed class ParticleMeshBinder : Component, IUpdate
{
    public BindType Bt;
    public ParticleEmitter? Ps;
    public MeshRenderer? MeshFilter;

    private Mesh? _bound;

    public enum BindType
    {
        /// <summary>The particles are drawn as the mesh.</summary>
        Renderer,

        /// <summary>They are born on it.</summary>
        Shape,
    }

    public void Update()
    {
        if (MeshFilter is not { IsAlive: true } || MeshFilter.Mesh == _bound)
        {
            return;
        }

        _bound = MeshFilter.Mesh;
        if (Bt == BindType.Shape)
        {
            Ps?.ShapeMesh = _bound;
        }
        else
        {
            Ps?.Mesh = _bound;
        }
    }

    protected override void OnEnable() => _bound = null;
}
