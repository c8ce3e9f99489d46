namespace Vexmoor.Client;

/// <summary>Models of pieces that stand somewhere without an entity: in the hand, on a card, in the book.</summary>
public static class ChessmanModels
{
    private const string CloseUpSuffix = "_q2", FineMaterialSuffix = "_q1";

    /// <summary>
    /// A pooled model with the models of its first weapon; give it back with <c>RecycleRecursively</c>. None for an unknown kind.
    /// </summary>
    public static SceneObject? CreateChessmanObj(uint resId, Transform? parentNode, bool isHighQuality)
    {
        if (BattleMetas.Instance.GetRes<EntityRes>(resId) is not { } res
            || Alloc(res.PerformerRes.ResPath, parentNode, isHighQuality) is not { } model)
        {
            return null;
        }

        if (FirstWeaponOf(res)?.WeaponArtRes is not { } arts)
        {
            return model;
        }

        foreach (WeaponAttachRes art in arts)
        {
            if (RoleEntityPerformer.GetAttachNode(model.Transform, art.AttachPos) is { } node)
            {
                Alloc(art.Res, node, isHighQuality)?.SetLayerRecursively(node.SceneObject.Layer);
            }
        }

        return model;
    }

    /// <summary>How the model of an entity kind is shown and heard; none when it is no figure.</summary>
    public static ActorConfigData? ConfigOf(uint resId) =>
        SkinUtility.LoadRes<Template>(BattleMetas.Instance.GetRes<EntityRes>(resId)?.PerformerRes.ResPath, 0)
            ?.Prototype.GetComponent<RoleEntityPerformer>()?.Config;

    /// <summary>
    /// The material that lies beside a model, under "/assets/" in place of "/prefabs/"; the finer one above the level High.
    /// None for a model without one, which keeps the material that all figures share.
    /// </summary>
    public static Material? GetChessmanMaterial(string chessmanResPath, int qualityLevel)
    {
        string key = chessmanResPath.Replace("/prefabs/", "/assets/");
        return (qualityLevel > (int)RenderLevel.High ? MaterialOf(key + FineMaterialSuffix) : null) ?? MaterialOf(key);
    }

    private static Material? MaterialOf(string key) =>
        EngineResLoader.Exists<Material>(key) ? EngineResLoader.LoadAsset<Material>(key) : null;

    private static WeaponRes? FirstWeaponOf(EntityRes res)
    {
        foreach (ComResData entry in res.ComMetas)
        {
            if (entry.Meta is ResMetaWeaponCtrl { WeaponList: [uint id, ..] })
            {
                return BattleMetas.Instance.GetRes<WeaponRes>(id);
            }
        }

        return null;
    }

    private static SceneObject? Alloc(string key, Transform? parent, bool isHighQuality) =>
        (isHighQuality ? SkinUtility.AllocPrefab(key + CloseUpSuffix, 0, parent) : null) ?? SkinUtility.AllocPrefab(key, 0, parent);
}
