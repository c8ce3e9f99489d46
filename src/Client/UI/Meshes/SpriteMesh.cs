namespace Vexmoor.Client;

/// <summary>A mesh in the scene that shows a sprite, measured in pixels, with a material of <see cref="SharedSpriteMaterial"/>.</summary>
public abstract class SpriteMesh : BuiltMesh
{
    /// <summary>Nothing is built without it.</summary>
    public Sprite? Sprite;

    public Vector2 Size = new(100);
    public float PixPerUnit = 100;

    protected Vector2 SizeInUnits => Size / PixPerUnit;

    protected override bool CanBuild => Sprite is { IsAlive: true } && PixPerUnit != 0;

    /// <summary>The shared materials end with a match; a sprite that outlives it takes a new one.</summary>
    protected override bool IsOutdated => MeshRenderer.SharedMaterial is { IsAlive: false };

    /// <summary>The place in the texture of a point of the sprite, given from (0, 0) to (1, 1).</summary>
    protected Vector2 UvAt(Vector2 share) => Sprite!.Uv.Min + Sprite.Uv.Size * share;
}
