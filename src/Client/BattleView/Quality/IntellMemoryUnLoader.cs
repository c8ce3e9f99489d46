/*
 * Stamps pooled copies and whole pools with the current round when they fall idle, and forgets the
 * stamp when they are used again. The pools' events keep the two dictionaries up to date, while
 * the end of a round, once Follow has been called, sets the round and at intervals clears what is
 * old enough. A warning of low memory clears all that is stamped, whatever its age.
 */
namespace Vexmoor.Client;

/// <summary>On devices with little memory, frees the pooled objects of a match that have lain idle for some rounds.</summary>
/// <remarks>The space key acts like the system's warning of low memory, for trying it out.</remarks>
public sealed class IntellMemoryUnLoader : Component, IUpdate
{
    private const int ShortestInterval = 2;

    // The round in which each became idle.
    private readonly Dictionary<SceneObject, int> _idleCopies = [];
    private readonly Dictionary<GameObjectPool, int> _idlePools = [];
    private int _interval = ShortestInterval;
    private int _round;

    /// <summary>The rounds from one clearing to the next.</summary>
    public static int IntervalFor(MemoryUnLoadConfig config, int memoryMegabytes) => Math.Max(1, (memoryMegabytes / 1024) switch
    {
        int gigabytes when gigabytes < config.MinMemory => config.MinClearRound,
        int gigabytes when gigabytes < config.MidMemory => config.MidClearRound,
        int gigabytes when gigabytes < config.MaxMemory => config.MaxClearRound,
        _ => ShortestInterval,
    });

    public void Follow(BattleContext context, MemoryUnLoadConfig config)
    {
        // Whole gigabytes are compared, so 3900 megabytes count as 3. The result is at least 1,
        // which keeps the remainder in TryClearRecycle from dividing by zero.
        _interval = IntervalFor(config, Device.MemoryMegabytes);
        // Call this once for a context, since another call adds another handler.
        context.RoundFinishCallback += () => TryClearRecycle(context.CurRound);
    }

    public void TryClearRecycle(int round)
    {
        _round = round;
        if (round % _interval != 0)
        {
            return;
        }

        // With an interval of 3, round 6 clears the stamps up to 4; those of 5 and 6 wait for
        // round 9. Assets are unloaded afterwards, when the cleared copies no longer use them.
        ClearIdleSince(round - _interval + 1);
        ABLoader.Instance.UnloadUnusedAssets();
    }

    public void LowMemoryCallBack() => ClearIdleSince(int.MaxValue);

    public void Update()
    {
        if (Input.WentUp(Key.Space))
        {
            LowMemoryCallBack();
        }
    }

    protected override void OnCreate()
    {
        Application.LowMemory += LowMemoryCallBack;
        GameObjectPool.AllocCallback += OnAlloc;
        GameObjectPool.RecycleCallback += OnRecycle;
    }

    /// <summary>
    /// The pool events are static: a handler left on them would keep this component alive and go on
    /// being called.
    /// </summary>
    protected override void OnDestroy()
    {
        Application.LowMemory -= LowMemoryCallBack;
        GameObjectPool.AllocCallback -= OnAlloc;
        GameObjectPool.RecycleCallback -= OnRecycle;
    }

    private static void Clear<T>(Dictionary<T, int> idle, int round, Action<T> clear)
        where T : notnull
    {
        // ToArray finishes the search before the first removal, so neither Remove nor the clear
        // callback can disturb it.
        foreach (T item in idle.Keys.Where(item => idle[item] <= round).ToArray())
        {
            idle.Remove(item);
            clear(item);
        }
    }

    private void ClearIdleSince(int round)
    {
        Clear(_idleCopies, round, GameObjectPoolMgr.Clear);
        Clear(_idlePools, round, pool => pool.Clear());
    }

    private void OnAlloc(GameObjectPool pool, SceneObject copy)
    {
        _idleCopies.Remove(copy);
        _idlePools.Remove(pool);
    }

    private void OnRecycle(GameObjectPool pool, SceneObject copy)
    {
        _idleCopies[copy] = _round;
        if (pool.UsingCount < 1)
        {
            _idlePools[pool] = _round;
        }
    }
}
