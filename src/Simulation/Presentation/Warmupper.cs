/*
 * Preloads what a match will show by following its records from one to the next: entities to
 * components, skills to wind-up effects, buffs to actions, sequences to clips. FirstVisit stops a
 * record from being walked twice, and paths that are found end at the presenter. BeginWarmup comes
 * first, then DoWarmup is enumerated to its end, then EndWarmup. The state is kept per thread, so
 * these steps belong on the same thread, the one on which the presenter was set.
 */
namespace Vexmoor.Simulation;

/// <summary>Walks the records of a match once and has the presenter load what they will show.</summary>
public static class Warmupper
{
    /// <summary>
    /// Heroes above this quality are left out of DoWarmup.
    /// </summary>
    private const uint HighestEarlyQuality = 1;

    /// <summary>How many boards or pieces mostly run the same sequence at once.</summary>
    private const int UsualSequences = 2;

    /// <summary>What all boards together hold in a late fight, beside their cells.</summary>
    private const int UsualEntities = 256, UsualBuffs = 256;

    /// <summary>True while a match loads: the presenter may then block on its loads.</summary>
    [field: ThreadStatic]
    public static bool IsPreLoading { get; private set; }

    /// <summary>
    /// Made on first use, since an initialiser on a thread-static field would run for one thread
    /// only. The record class is part of the key, so skill 7 and buff 7 do not hide each other.
    /// </summary>
    [field: ThreadStatic]
    private static HashSet<(Type Family, uint Id, uint SkinId)> Seen => field ??= [];

    /// <summary>
    /// Holds paths without their skin, for models and effects alike: the first request for a path
    /// decides its skin and count, and later ones are skipped.
    /// </summary>
    [field: ThreadStatic]
    private static HashSet<string> SeenArt => field ??= [];

    /// <summary>
    /// Clear leaves these alone; they depend on the class and not on a match, so they serve the
    /// next one too.
    /// </summary>
    [field: ThreadStatic]
    private static Dictionary<Type, object> Prototypes => field ??= [];

    public static void BeginWarmup()
    {
        // DoWarmup does not set this flag itself.
        IsPreLoading = true;
        Clear();
    }

    /// <summary>
    /// What was seen is kept, so a warm-up during the match skips what is already loaded.
    /// </summary>
    public static void EndWarmup() => IsPreLoading = false;

    public static void Clear()
    {
        Seen.Clear();
        SeenArt.Clear();
    }

    /// <summary>Yields the progress from 0 to 1. More expensive pieces are loaded when they first appear.</summary>
    public static IEnumerator<float> DoWarmup(BattleContext context)
    {
        // This is an iterator: nothing here runs before the first MoveNext.
        ObjectPool<Entity>.Default.Reserve(UsualEntities);
        ObjectPool<Buff>.Default.Reserve(UsualBuffs);
        List<List<ChessmanCardRes>> heroes = ChessmanCardResManager.Instance.HeroCards;
        for (int i = 0; i < heroes.Count; i++)
        {
            // Each hero needs at least one card; the first one stands for all of them here.
            ChessmanCardRes card = heroes[i][0];
            // Quality is tested first, so an expensive piece is not marked as seen and can still
            // be warmed when it appears.
            if (card.Quality <= HighestEarlyQuality && WarmupEntity(card.EntityResId, 0))
            {
                // With 10 heroes, the fifth (i = 4) gives 0.85 * 5 / 10 = 0.425. Skipped heroes
                // yield nothing.
                yield return 0.85f * (i + 1) / heroes.Count;
            }
        }

        for (IEnumerator<float> mode = context.Warmup(); mode.MoveNext();)
        {
            // The mode's own progress is squeezed into 0.85 to 0.9: its 0.5 becomes 0.875.
            yield return 0.85f + 0.05f * mode.Current;
        }

        BattleMetas metas = BattleMetas.Instance;
        for (int i = 0; i < metas.IdentityList.Count; i++)
        {
            WarmupIdentity(metas.IdentityList[i].ResId);
            yield return 0.9f + 0.01f * i / metas.IdentityList.Count;
        }

        for (int i = 0; i < metas.EquipmentList.Count; i++)
        {
            WarmupEquipment(metas.EquipmentList[i].ResId);
            // With 20 items the last value is 0.95 + 0.05 * 19 / 20 = 0.9975, so take the end of
            // the enumeration, not the value 1, as the sign that loading is done.
            yield return 0.95f + 0.05f * i / metas.EquipmentList.Count;
        }
    }

    /// <summary>True when the entity kind exists and had not been warmed under this skin.</summary>
    public static bool WarmupEntity(uint resId, uint skinId)
    {
        if (FirstVisit<EntityRes>(resId, skinId) is not { } res)
        {
            return false;
        }

        WarmupPerformerRes(res.PerformerRes, skinId);
        foreach (ComResData entry in res.ComMetas)
        {
            // Each component class knows which fields of its record lead to further resources, so
            // the walk goes on from there.
            Prototype<ComBase>(entry.Type)?.Warmup(entry.Meta, skinId);
        }

        return true;
    }

    public static void WarmupSkill(uint resId, uint skinId)
    {
        if (FirstVisit<SkillRes>(resId, skinId) is not { } res)
        {
            return;
        }

        Prototype<Skill>(res.Type)?.WarmupSkillRes(res, skinId);
        foreach (SkillPreCastEffectItem effect in res.PreCastEffects)
        {
            WarmupArtRes(effect.Res, skinId);
            WarmupAudio(effect.AudioRes, skinId);
        }
    }

    public static void WarmupWeapon(uint resId, uint skinId)
    {
        if (FirstVisit<WeaponRes>(resId, skinId) is { } res)
        {
            Prototype<Weapon>(res.Type)?.Warmup(res, skinId);
        }
    }

    public static void WarmupBuff(uint resId, uint skinId)
    {
        if (FirstVisit<BuffRes>(resId, skinId) is not { } res)
        {
            return;
        }

        Presenter.Current.WarmupBuffEffects(res, skinId);
        foreach (BuffLevelInfo level in res.Acts)
        {
            foreach (BuffActionRes action in level.Res)
            {
                if (action.Type == null)
                {
                    // A missing class is only logged, and the remaining actions are still warmed.
                    Log.Warning($"buff: {resId} action is null!");
                }
                else
                {
                    BuffActionMgr.Reserve(action.Type);
                    Prototype<BuffAction>(action.Type)?.Warmup(action, skinId);
                }
            }
        }
    }

    public static void WarmupFunctionSeq(uint resId, uint skinId)
    {
        // 0 stands for no sequence and is turned away before it is looked up or marked as seen.
        if (resId == 0 || FirstVisit<FunctionSeqRes>(resId, skinId) is not { } res)
        {
            return;
        }

        FunctionSeqPool.Reserve(res, UsualSequences);
        foreach (FunctionClipRes clip in res.Clips)
        {
            Prototype<FunctionClip>(clip.Type)?.Warmup(clip, skinId);
        }
    }

    public static void WarmupEquipment(uint resId)
    {
        if (FirstVisit<EquipmentRes>(resId, 0) is not { } res)
        {
            return;
        }

        // Equipment is warmed under skin 0, and so are the buff and the skills it brings.
        WarmupBuff(res.BuffId, 0);
        foreach (uint skillId in res.SkillId ?? [])
        {
            WarmupSkill(skillId, 0);
        }
    }

    public static void WarmupIdentity(uint resId)
    {
        // An unknown or already visited identity gives null, which becomes an empty list here.
        foreach (IdentityEffectRes effect in FirstVisit<IdentityRes>(resId, 0)?.Effects ?? [])
        {
            effect.EftInstance?.Warmup(effect);
        }
    }

    public static void WarmupFunction(FunctionRes[] functions, uint skinId)
    {
        foreach (FunctionRes function in functions ?? [])
        {
            function.FnInstance?.Warmup(function, skinId);
        }
    }

    public static void WarmupPerformerRes(ResMetaPerformer model, uint skinId)
    {
        // A null model counts as an empty path. Add comes last, so an empty path does not enter
        // the set.
        if (!string.IsNullOrEmpty(model?.ResPath) && SeenArt.Add(model.ResPath))
        {
            Presenter.Current.WarmupModel(model, skinId);
        }
    }

    public static void WarmupArtRes(string resPath, uint skinId, int preAllocCnt = 1)
    {
        if (!string.IsNullOrEmpty(resPath) && SeenArt.Add(resPath))
        {
            Presenter.Current.WarmupArt(resPath, skinId, preAllocCnt);
        }
    }

    public static void WarmupArtRes(string[] resPaths, uint skinId)
    {
        foreach (string resPath in resPaths ?? [])
        {
            WarmupArtRes(resPath, skinId);
        }
    }

    public static void WarmupAudio(string audioPath, uint skinId = 0)
    {
        // Not checked against SeenArt: a repeated sound reaches the presenter again.
        if (!string.IsNullOrEmpty(audioPath))
        {
            Presenter.Current.WarmupAudio(audioPath, skinId);
        }
    }

    /// <summary>
    /// The key is added before the lookup, so records that refer to each other in a circle do not
    /// recurse for ever, and an unknown id is looked up just once. Id 7 under skin 0 passes once
    /// and under skin 3 once more; after that both give null until Clear.
    /// </summary>
    private static T? FirstVisit<T>(uint id, uint skinId) where T : class =>
        Seen.Add((typeof(T), id, skinId)) ? BattleMetas.Instance.GetRes<T>(id) : null;

    /// <summary>A spare object of the class that is never initialised: its warm-up may read only the record.</summary>
    private static T? Prototype<T>(Type type) where T : class
    {
        if (type == null)
        {
            return null;
        }

        // One object per class serves all records of that class, so a warm-up must not leave
        // anything behind in it.
        if (!Prototypes.TryGetValue(type, out object prototype))
        {
            Prototypes[type] = prototype = TypeFactory.CreateInstance(type);
        }

        // Null when the class is not a T; callers then skip the warm-up.
        return prototype as T;
    }
}
