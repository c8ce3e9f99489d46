namespace Vexmoor.Client;

public enum ShaderModelType
{
    UI,
    Alpha,
    Scene,
    AlphaByTime,
}

// Figures of pieces outside the board: translucent under a drag, or between the elements of a panel.
public static partial class UIBattleHelper
{
    /// <summary>A pooled figure that the UI's camera draws. One that is to be clipped and faded needs a <see cref="ModelView"/>.</summary>
    public static SceneObject? GetHeroModelInUI(uint heroEntId)
    {
        SceneObject? model = CreateModel(heroEntId, null, ShaderModelType.UI);
        model?.SetLayerRecursively(Layers.UI);
        return model;
    }

    /// <summary>A pooled translucent figure in the scene, as large as it would be on the board.</summary>
    public static SceneObject? GetDragHeroModelInUI(uint heroEntId)
    {
        SceneObject? model = CreateModel(heroEntId, BattleWorld.Instance?.Transform, ShaderModelType.Alpha);
        int level = (int)ChessmanCardRes.EntityResIdToCardLvl(heroEntId);
        model?.Transform.LocalScale = new Vector3(GetModelConfig(model)?.GetLvlConfig(level).SceneScale ?? 1);
        return model;
    }

    public static void RecycleUIModel(SceneObject? model)
    {
        model.IfAlive()?.SetLayerRecursively(Layers.Default);
        SetModelShader(model, ShaderModelType.Scene);
        GameObjectPoolMgr.RecycleRecursively(model);
    }

    public static void SetModelShader(SceneObject? model, ShaderModelType type) =>
        model.IfAlive()?.GetComponent<RoleEntityPerformer>()?.Rmc.TmpModify(type switch
        {
            ShaderModelType.UI => RmmUI.Default,
            ShaderModelType.Alpha => RmmAlpha.Default,
            ShaderModelType.AlphaByTime => RmmAlphaByTime.Default,
            _ => RmmScene.Default,
        });

    public static ActorConfigData? GetModelConfig(SceneObject model) => model.GetComponent<RoleEntityPerformer>()?.Config;

    public static Vector3 GetModelScaleInHand(SceneObject model, float factor)
    {
        if (model.GetComponent<RoleEntityPerformer>() is not { Config: { } config } role)
        {
            return new Vector3(factor);
        }

        float[] scales = BattleConfig.Instance.HandActorScales;
        return new Vector3(config.GetLvlConfig(2).SceneScale * scales[Math.Clamp(role.PrefabLvl - 1, 0, scales.Length - 1)] * factor);
    }

    public static Vector3 GetModelOffsetPosInHand(SceneObject model, float factor) =>
        Vector3.UnitY * (GetModelConfig(model)?.UiHeightOffset ?? 0) * factor;

    private static SceneObject? CreateModel(uint heroEntId, Transform? parent, ShaderModelType type)
    {
        SceneObject? model = ChessmanModels.CreateChessmanObj(heroEntId, parent, isHighQuality: false);
        if (model == null)
        {
            Log.Error($"heroEntId:{heroEntId}不存在");
        }

        SetModelShader(model, type);
        return model;
    }
}
