namespace Vexmoor.Simulation;

/// <summary>The ammunition of one weapon, or of several weapons of a unit.</summary>
public sealed class WeaponClip(uint clipId, int maxItemCnt, int reloadTimeMs)
{
    private int _reloadLeftTimeMs;
    private int _lastStepFrame = -1;

    public uint ClipId { get; } = clipId;

    public int MaxItemCnt { get; } = maxItemCnt;

    public int LeftItemCnt { get; private set; } = maxItemCnt;

    public bool IsReloading => _reloadLeftTimeMs > 0;

    public long ReloadProgress => FixedMath.FixDiv(reloadTimeMs - _reloadLeftTimeMs, reloadTimeMs);

    public bool CheckConsume(int count) => LeftItemCnt >= count;

    public void Consume(int count)
    {
        if (CheckConsume(count))
        {
            LeftItemCnt -= count;
        }
    }

    /// <summary>A timed reload empties the clip first.</summary>
    public void Reload(bool immediately)
    {
        _reloadLeftTimeMs = immediately ? 0 : Math.Max(reloadTimeMs, 0);
        LeftItemCnt = IsReloading ? 0 : MaxItemCnt;
    }

    /// <summary>
    /// Goes on reloading, or begins to when the clip can't pay for an attack: one step a frame, however many weapons ask.
    /// </summary>
    internal void UpdateReload(BattleArea area, int itemsPerAttack)
    {
        if (_lastStepFrame == area.CurrentFrame || (!IsReloading && CheckConsume(itemsPerAttack)))
        {
            return;
        }

        _lastStepFrame = area.CurrentFrame;
        if (!IsReloading)
        {
            Reload(false);
        }
        else if ((_reloadLeftTimeMs -= area.MsPerFrame) <= 0)
        {
            Reload(true);
        }
    }
}
