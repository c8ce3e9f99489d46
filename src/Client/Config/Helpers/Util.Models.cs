namespace Vexmoor.Client;

// Figures on show outside the board: in the town, and on the stage of a ModelView, which is how a window shows one.
public static partial class Util
{
    private const string IdleShowState = "attack01";

    /// <summary>A pooled figure on its parent's layer; give it back with <see cref="RecycleObj"/>. None for an unknown key.</summary>
    public static SceneObject? CreateRoleObj(string? resPath, uint skinId, Transform parentNode, bool playIdleShow = false)
    {
        if (SkinUtility.AllocPrefab(resPath, skinId, parentNode) is not { } figure)
        {
            return null;
        }

        figure.SetLayerRecursively(parentNode.SceneObject.Layer);
        if (playIdleShow && figure.GetComponentInChildren<Animator>() is { } animator && animator.HasState(IdleShowState))
        {
            animator.Play(IdleShowState);
        }

        return figure;
    }

    /// <summary><see cref="CreateRoleObj"/> for a player's avatar.</summary>
    public static SceneObject? CreateChessPlayerObj(string? resPath, uint skinId, Transform parentNode, bool playIdleShow = false) =>
        CreateRoleObj(resPath, skinId, parentNode, playIdleShow);

    /// <summary><see cref="CreateRoleObj"/> for a piece.</summary>
    public static SceneObject? CreateChessPieces(string? resPath, uint skinId, Transform parentNode, bool playIdleShow = false) =>
        CreateRoleObj(resPath, skinId, parentNode, playIdleShow);

    /// <summary><see cref="CreateRoleObj"/> for the model of an entity record.</summary>
    public static SceneObject? CreateChessPieces(uint roleId, uint skinId, Transform parentNode, bool playIdleShow = false)
    {
        if (BattleMetas.Instance.GetEntityRes(roleId) is { } record)
        {
            return CreateChessPieces(record.PerformerRes.ResPath, skinId, parentNode, playIdleShow);
        }

        Log.Error($" load characterRes is error {roleId}");
        return null;
    }

    /// <summary>Gives a figure and its weapons back on the default layer, as their next user may be a board.</summary>
    public static void RecycleObj(SceneObject? obj)
    {
        if (obj is { IsAlive: true })
        {
            obj.SetLayerRecursively(Layers.Default);
            GameObjectPoolMgr.RecycleRecursively(obj);
        }
    }
}
