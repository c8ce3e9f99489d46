/*
 * Keeps charges as a whole count and a fixed-point progress, where FixedMath.One is a full charge.
 * In cooldown, UpdateCooldown adds one frame's share and returns the skill to Ready once it holds
 * a charge. FollowCdRatio sets that share and, for unit skills, renews it when the owner's
 * attribute changes, until UnfollowCdRatio.
 */
namespace Vexmoor.Simulation;

public enum SkillStoreType
{
    Default,
    Time,
    Damange,
    Recover,
    Suffer,
}

// Stored charges and the cooldown that refills them.
public abstract partial class Skill
{
    private Action<long, long, Entity> _onCdAttrChange;
    private BaseAttr _cdAttr;
    private long _frameCdRatio;

    public int CurStoreCount { get; private set; }

    /// <summary>Progress towards the next charge.</summary>
    public long StoreRatio { get; private set; }

    public int MaxStoreCount => (int)GetAttrVaule(SkillAttrType.MaxStoreCount);

    public long CdRatio => GetAttrVaule(SkillAttrType.CdRatio);

    public int TotalCdTimeMs => TimeToGain(FixedMath.One);

    public int CdLeftTimeMs => State == SkillState.Cooldown && CurStoreCount == 0 ? TimeToGain(FixedMath.One - StoreRatio) : 0;

    /// <summary>Full and ready, or empty and cooling down when the caller or the record asks for that.</summary>
    public void ResetState(bool enterCd)
    {
        bool empty = enterCd || Res.Has(SkillFlag.InitCd);
        SetStoreState(empty ? 0 : MaxStoreCount, 0);
        ChangeState(empty ? SkillState.Cooldown : SkillState.Ready);
    }

    /// <summary>
    /// Turns the time into frame shares: at 50 ms a frame, 200 ms counts as four frames.
    /// </summary>
    public void ReduceCd(int timeMs) => IncStoreRatio(FixedMath.Div(_frameCdRatio * timeMs, BattleArea.MsPerFrame), SkillStoreType.Time);

    /// <summary>Gains at most one charge; what is left over counts in the next call.</summary>
    public void IncStoreRatio(long ratio, SkillStoreType storeType)
    {
        if (CurStoreCount >= MaxStoreCount)
        {
            return;
        }

        // Only progress from time is divided by CdRatio; a ratio of 2 halves it, while other kinds
        // count in full.
        StoreRatio += storeType == SkillStoreType.Time ? FixedMath.FixDiv(ratio, CdRatio) : ratio;
        if (StoreRatio >= FixedMath.One)
        {
            SetStoreState(CurStoreCount + 1, StoreRatio - FixedMath.One);
        }
    }

    public void InitStoreRatio(long ratio)
    {
        // A ratio of 2.5 gives two charges and 0.5 progress if the maximum is 3, but two charges
        // and no progress if it is 2.
        int count = (int)FixedMath.Clamp(ratio / FixedMath.One, 0, MaxStoreCount);
        SetStoreState(count, count < MaxStoreCount ? ratio - count * FixedMath.One : 0);
    }

    public void IncStoreCount(int cnt)
    {
        int count = Math.Min(CurStoreCount + cnt, MaxStoreCount);
        SetStoreState(count, count < MaxStoreCount ? StoreRatio : 0);
    }

    public void SetStoreState(int cnt, long ratio) => (CurStoreCount, StoreRatio) = (cnt, ratio);

    /// <summary>
    /// Inverts the gain per frame: a share of 0.01, CdRatio 1 and 50 ms frames make 5000 ms for a
    /// full charge.
    /// </summary>
    private int TimeToGain(long ratio) => (int)FixedMath.Div(ratio * BattleArea.MsPerFrame, FixedMath.FixDiv(_frameCdRatio, CdRatio));

    private void Recharge() => IncStoreRatio(_frameCdRatio, SkillStoreType.Time);

    private void UpdateCooldown()
    {
        Recharge();
        if (CurStoreCount > 0)
        {
            ChangeState(SkillState.Ready);
        }
    }

    private void FollowCdRatio()
    {
        if (Res.SkillSrc == SkillSource.Unit)
        {
            _onCdAttrChange ??= (_, _, _) => RefreshCdRatio();
            _cdAttr = Entity.Attr.GetAttr(AttrType.SkillCDRatio);
            _cdAttr.ValueUpdateDelg += _onCdAttrChange;
        }
        RefreshCdRatio();
    }

    private void UnfollowCdRatio()
    {
        if (_cdAttr != null)
        {
            _cdAttr.ValueUpdateDelg -= _onCdAttrChange;
        }

        _cdAttr = null;
    }

    private void RefreshCdRatio()
    {
        int frameMs = BattleArea.MsPerFrame;
        // The share is one divided by the cooldown in frames: 5000 ms at 50 ms a frame, with an
        // attribute of 1, gives 0.01. Both branches count at least one frame, which avoids
        // division by zero and limits the share to one charge.
        _frameCdRatio = _cdAttr != null
            ? FixedMath.FixInv(Math.Max(FixedMath.Div(_cdAttr.Value * Res.CdMs, frameMs), FixedMath.One))
            : FixedMath.FixDiv(frameMs, Math.Max(Res.CdMs, frameMs));
    }
}
