/*
 * Checks that a weapon mesh is merged into a skinned body and from then on moves with its bone.
 * The constructor builds a body with two bones and a sword under the hand, and each test then
 * calls Combine on them. Results are read from the positions and indices of the body's mesh, after
 * a frame where the skin has to be computed anew.
 */
namespace Vexmoor.Client.Tests;

public class SkinCombineTests : ClientTest
{
    private readonly SkinnedMeshRenderer _body = new SceneObject("Body").AddComponent<SkinnedMeshRenderer>();
    private readonly Transform _hand;
    private readonly MeshRenderer _sword;
    private readonly SkinCombineMesh _combiner;

    /// <summary>One triangle in two submeshes, with one corner half on the hand; the sword lies 1 above the hand.</summary>
    public SkinCombineTests()
    {
        _hand = new SceneObject("Hand", _body.Transform) { Transform = { LocalPosition = Vector3.UnitX } }.Transform;
        _sword = new SceneObject("Sword", _hand) { Transform = { LocalPosition = Vector3.UnitY } }.AddComponent<MeshRenderer>();
        _sword.Mesh = Triangle();
        Mesh mesh = Triangle();
        mesh.SetIndices([2, 1, 0], submesh: 1);
        _body.Bones = [_body.Transform, _hand];
        // The second matrix undoes the hand's starting offset of 1 along X, so the skin is
        // undeformed until the hand moves.
        _body.Skin = new Skin(mesh, [BoneWeight.Rigid(0), new(new Vector4(0.5f, 0.5f, 0, 0), 0, 1), BoneWeight.Rigid(0)],
            [Matrix4x4.Identity, Matrix4x4.CreateTranslation(-Vector3.UnitX)]);
        _combiner = _body.SceneObject.AddComponent<SkinCombineMesh>();
    }

    [Fact]
    public void AWeaponBecomesPartOfTheSkinFollowsItsBoneAndCanBeHidden()
    {
        _combiner.Combine(_body, [new(_hand, _sword)]);
        _hand.LocalPosition = new Vector3(1, 0, 4);
        Frames();

        Assert.False(_sword.IsAlive);
        Assert.Equal([0, 1, 2, 2, 1, 0, 3, 4, 5], _body.Mesh!.GetIndices().ToArray());
        // The hand moved 4 along Z. The corner that hangs on it by half moves 2, while the sword's
        // corners move the full 4. The sword's indices follow the body's six, raised by its 3
        // vertices.
        Assert.Equal([new(0, 0, 0), new(1, 0, 2), new(0, 1, 0), new(1, 1, 4), new(2, 1, 4), new(1, 2, 4)], _body.Mesh.GetPositions());

        _combiner.HideWeapons(false);
        Frames();
        // Hidden weapons keep their vertices, but these fall together in one point; showing them
        // again by bone name spreads them out.
        Assert.Single(_body.Mesh.GetPositions()[3..].Distinct());
        _combiner.SetActiveBone("Hand", true);
        Frames();
        Assert.Equal(new Vector3(1, 2, 4), _body.Mesh.GetPositions()[5]);
    }

    [Fact]
    public void ASkinWhoseWeightsDoNotFitIsLeftAlone()
    {
        // Three vertices with no weights cannot be skinned, so Combine must change neither skin
        // nor bones and must not give up the sword.
        Skin faulty = _body.Skin = _body.Skin! with { Weights = [] };

        _combiner.Combine(_body, [new(_hand, _sword)]);

        Assert.Equal((faulty, 2, false), (_body.Skin, _body.Bones.Length, _sword.IsDestroying));
    }

    /// <summary>
    /// Each call makes a new mesh, so the submesh added to the body's does not reach the sword's.
    /// </summary>
    private static Mesh Triangle()
    {
        var mesh = new Mesh();
        mesh.SetVertices<LitVertex>(
            [.. new[] { Vector3.Zero, Vector3.UnitX, Vector3.UnitY }.Select(at => new LitVertex { Position = at })]);
        mesh.SetIndices([0, 1, 2]);
        return mesh;
    }
}
