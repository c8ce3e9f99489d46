namespace Vexmoor.Client;

/// <summary>Loads what <see cref="Warmupper"/> finds in the records: at once while a match loads, in the background during it.</summary>
public static class ArtWarmup
{
    private const int FewestEffects = 6, UsualBuffEffects = 64;

    /// <summary>They wait on every hidden board too.</summary>
    private const int UsualAnimCommands = 512;

    /// <summary>What every match shows, whichever pieces are bought: avatars, the effects of the settings, the music.</summary>
    public static void Match(BattleContext context)
    {
        BattleConfig config = BattleConfig.Instance;
        PlayEffectConfig?[] effects =
        [
            config.WinComobBreakRes, config.PlayerBeAttackRes, config.PlayerLvlupRes, config.ChessmanLvlupRes, config.HpStealRes,
            config.ChessplayerTiredDecHpRes, config.ChessPlayerClicpMoveRes, config.ChessPlayerEntryRes, config.ChessPlayerDepartureRes,
        ];
        Array.ForEach(effects, effect => effect?.Warmup(0));
        Warmupper.WarmupArtRes(
            [config.GroupEquipmentRes, config.AttackPlayerBulletRes, config.ChessmanEnterStageRes, config.ChessmanLandRes], 0);
        context.PlayerMgr.PlayerList.ForEach(ChessPlayerPerformer.Warmup);
        Warmupper.WarmupArtRes([.. context.PlayerMgr.PlayerList.Select(player => AvatarOutfit.StarUpOf(player) ?? "")], 0);
        MatchMusic.Warmup();
        AudioManager.Instance.Warmup("Sound/UI");
        AudioManager.Instance.Warmup("Sound/Battle");
        UIBattleFlashTips.Warmup(context);
        UIBarrageElement.Warmup();
        FloatTexts.Warmup();
        AudioManager.Instance.Reserve(AudioManager.MaxSoundCount);
        ObjectPool<BuffEffect>.Default.Reserve(UsualBuffEffects);
        ObjectPool<EpcAnim>.Default.Reserve(UsualAnimCommands);
        CodeWarmup.Begin();
    }

    public static void Art(string resPath, uint skinId, int count)
    {
        if ((SkinUtility.IsSkinResPath(resPath) ? SkinUtility.GetSkinnedResPath(resPath, skinId) : resPath) is not { } key)
        {
            return;
        }

        if (Warmupper.IsPreLoading)
        {
            Stock(key, count);
        }
        else
        {
            GameObjectPoolMgr.Instance.AllocAsync(key, () => Stock(key, count), canWait: true);
        }
    }

    public static void Audio(string audioPath, uint skinId) => Mixer.Main.Prepare(SkinUtility.LoadSound(audioPath, skinId));

    public static void BuffEffects(BuffRes buff, uint skinId)
    {
        foreach (BuffEffectRes effect in buff.Effects)
        {
            Warmupper.WarmupArtRes(effect.Path, skinId);
            foreach (BuffEffectCtrlRes controller in effect.CtrlRes)
            {
                BuffEffectCtrl.GetInstance(controller.Type)?.Warmup(controller, skinId);
            }
        }
    }

    /// <summary>Fills the pool, and lets one copy make ready what it draws with and what it will ask for.</summary>
    private static void Stock(string key, int count)
    {
        GameObjectPoolMgr.PreAlloc(key, Math.Max(1, count));
        if (GameObjectPoolMgr.Peek(key) is not { } copy)
        {
            return;
        }

        // One effect is often seen several times at once.
        if (copy.GetComponent<EffectPlayer>() != null)
        {
            GameObjectPoolMgr.PreAlloc(key, FewestEffects);
        }

        copy.GetComponentsInChildren<Drawable>(includeInactive: true).ForEach(drawable => drawable.Prepare());
        copy.GetComponent<EntityPerformer>()?.Warmup();
        Utility.Warmup(copy);
    }
}
