namespace Vexmoor.Client;

/// <summary>Loads what <see cref="Warmupper"/> finds in the records: at once while a match loads, in the background during it.</summary>
public static class ArtWarmup
{
    /// <summary>The copy that its pool will give out next; none outside the loading of a match.</summary>
    public static SceneObject? Art(string resPath, uint skinId, int count)
    {
        if ((SkinUtility.IsSkinResPath(resPath) ? SkinUtility.GetSkinnedResPath(resPath, skinId) : resPath) is not { } key)
            return null;
        if (!Warmupper.IsPreLoading)
        {
            GameObjectPoolMgr.Instance.AllocAsync(key, null);
            return null;
        }

        GameObjectPoolMgr.PreAlloc(key, count);
        SceneObject? next = GameObjectPoolMgr.Peek(key);
        if (next != null)
            Touch(next);
        return next;
    }

    public static void Audio(string audioPath, uint skinId) => SkinUtility.LoadSound(audioPath, skinId);

    public static void Model(ResMetaPerformer model, uint skinId) =>
        Art(model.ResPath, skinId, model.InitCnt)?.GetComponent<EntityPerformer>()?.Warmup();

    public static void BuffEffects(BuffRes buff, uint skinId)
    {
        foreach (BuffEffectRes effect in buff.Effects)
        {
            Warmupper.WarmupArtRes(effect.Path, skinId);
            foreach (BuffEffectCtrlRes controller in effect.CtrlRes)
                BuffEffectCtrl.GetInstance(controller.Type)?.Warmup(controller, skinId);
        }
    }

    /// <summary>Meshes, clips and pictures came with the template; what is left is to compile its shaders.</summary>
    private static void Touch(SceneObject copy)
    {
        foreach (Renderer renderer in copy.GetComponentsInChildren<Renderer>(includeInactive: true))
            renderer.SharedMaterial?.Shader.Compile(renderer.SharedMaterial, forMesh: renderer is ModelRenderer);
        Utility.Warmup(copy);
    }
}
