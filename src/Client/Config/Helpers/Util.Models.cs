namespace Vexmoor.Client;

// Figures that stand inside a window.
public static partial class Util
{
    private const string ShowOffState = "attack01";

    /// <summary>
    /// A pooled model that faces the player, drawn just above the canvas around <paramref name="parentNode"/>; give it back with
    /// <see cref="RecycleObj"/>. None when the key names no model.
    /// </summary>
    public static SceneObject? CreateRoleObj(string resPath, uint skinId, Transform parentNode, bool playIdleShow = false)
    {
        if (SkinUtility.AllocPrefab(resPath, skinId, parentNode) is not { } model)
        {
            return null;
        }

        if (parentNode.GetComponentInParent<Canvas>() is { } canvas)
        {
            model.SetRenderDepth(canvas.SortingLayerName, canvas.SortingOrder + 1);
            model.SetLayerRecursively(Layers.UI);
        }

        // A bare figure is built looking at the viewer; a model that is put together looks ahead.
        bool facesViewer = model.GetComponent<ModelRenderer>() != null;
        model.Transform.Place(parentNode, -Vector3.UnitZ, Vector3.One, Quaternion.Euler(0, facesViewer ? 0 : 180, 0));
        if (playIdleShow)
        {
            AnimatorUtil.DoPlay(model.GetComponentInChildren<Animator>(), ShowOffState);
        }

        return model;
    }

    /// <summary>As <see cref="CreateRoleObj"/>, for a player's avatar.</summary>
    public static SceneObject? CreateChessPlayerObj(string resPath, uint skinId, Transform parentNode, bool playIdleShow = false) =>
        CreateRoleObj(resPath, skinId, parentNode, playIdleShow);

    /// <summary>As <see cref="CreateRoleObj"/>, for the model of an entity record.</summary>
    public static SceneObject? CreateChessPieces(uint roleId, uint skinId, Transform parentNode, bool playIdleShow = false)
    {
        if (BattleMetas.Instance.GetEntityRes(roleId) is { } record)
        {
            return CreateRoleObj(record.PerformerRes.ResPath, skinId, parentNode, playIdleShow);
        }

        Log.Error($" load characterRes is error {roleId}");
        return null;
    }

    public static void RecycleObj(SceneObject? obj) => GameObjectPoolMgr.Recycle(obj);
}
