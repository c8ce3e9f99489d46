namespace Vexmoor.Core;

/// <summary>
/// The collision world of one board: it files colliders in cells of 1.0, finds their contacts, pushes them apart and answers queries.
/// Every order in it (newest first; rows from the bottom, then columns) is part of the match's result.
/// </summary>
public sealed partial class CollisionManager
{
    public const int GridUnit = 1;
    public const long GridSize = GridUnit * FixedMath.One;

    private readonly IdGenerator _ids = new();
    private readonly Stack<SimCollider> _freeColliders = [];
    private readonly FastList<SimCollider> _refiled = [];
    private SimCollider? _colliders;
    private CollisionPair? _pairs;
    private uint _edgeMask;
    private uint _sightVersion;

    /// <summary>The stamp of the latest search; a collider that bears it has been met by that search.</summary>
    public uint SearchVersion { get; private set; }

    /// <summary>Gives the world an empty board; colliders of an earlier board are released.</summary>
    /// <param name="edgeMask">The board's edges push back colliders whose <see cref="SimCollider.TargetCMask"/> has one of these.</param>
    public void Initialize(int width, int height, uint edgeMask)
    {
        Clear();
        CreateGrid(width, height);
        _freeColliders.Clear();
        _edgeMask = edgeMask;
        SearchVersion = _sightVersion = 0;
    }

    public void Uninitialize()
    {
        Clear();
        _edgeMask = 0;
    }

    /// <summary>Drops every collider and pair without events; ids start again at 1.</summary>
    public void Clear()
    {
        for (; _colliders is { } collider; collider.RemoveFromList(ref _colliders))
        {
            collider.Finish();
            UnfillGrid(collider);
            collider.Reset();
        }

        RemoveDeadPairs();
        _ids.Reset();
    }

    /// <summary>A collider that is neither valid nor enabled yet; the next step releases it unless it was made ready.</summary>
    public SimCollider AddCollider()
    {
        SimCollider collider = _freeColliders.TryPop(out SimCollider? free) ? free : new SimCollider();
        collider.AddToList(ref _colliders);
        collider.Prepare(_ids.Get());
        return collider;
    }

    /// <summary>Queries still meet the collider until the next step, and its id is not reused before <see cref="Clear"/>.</summary>
    public void RemoveCollider(SimCollider? collider) => collider?.Finish();

    /// <summary>One step: all pushes are summed first, then each collider is moved and told of its contacts.</summary>
    public void UpdateFrame()
    {
        DelayRemoveColliders();
        RefileDirtyColliders();
        for (int i = 0; i < _refiled.Count; i++)
        {
            FindNewPairs(_refiled[i]);
        }

        for (CollisionPair? pair = _pairs; pair is not null; pair = pair.Next)
        {
            pair.UpdateState();
        }

        for (SimCollider? collider = _colliders; collider is not null; collider = collider.Next)
        {
            collider.ApplyAndDispatchEvent();
        }
    }

    public void DelayRemoveColliders()
    {
        RemoveDeadPairs();
        for (SimCollider? collider = _colliders; collider is not null;)
        {
            collider = collider.IsValid ? collider.Next : Release(collider);
        }
    }

    private void RemoveDeadPairs()
    {
        ref CollisionPair? link = ref _pairs;
        while (link is { } pair)
        {
            if (pair.C1.IsValid && pair.C2.IsValid && (pair.Status != CollisionStatus.None || pair.C1.TestGridOverlap(pair.C2)))
            {
                link = ref pair.Next;
                continue;
            }

            link = pair.Next;
            pair.Recycle();
        }
    }

    /// <summary>Returns the collider that followed it.</summary>
    private SimCollider? Release(SimCollider collider)
    {
        UnfillGrid(collider);
        if (collider.Id != 0)
        {
            _ids.Return(collider.Id);
        }

        collider.Reset();
        collider.PoolVersion++;
        _freeColliders.Push(collider);
        return collider.RemoveFromList(ref _colliders);
    }

    private void RefileDirtyColliders()
    {
        _refiled.Clear();
        SearchVersion = _sightVersion = 0;
        for (SimCollider? collider = _colliders; collider is not null; collider = collider.Next)
        {
            collider.SearchVersion = collider.SearchVersion2 = 0;
            if (!collider.Dirty)
            {
                continue;
            }

            collider.Dirty = false;
            _refiled.Add(collider);
            RefreshGrid(collider);
            for (CollisionInfo? entry = collider.CollisionList; entry is not null; entry = entry.Next)
            {
                entry.Pair.Dirty = true;
            }

            ApplyEdgeCollision(collider);
        }
    }

    private void FindNewPairs(SimCollider searcher)
    {
        if (!searcher.IsEnable)
        {
            return;
        }

        searcher.SearchVersion = ++SearchVersion;
        foreach (GridInfo cell in CellsIn(searcher.Cells))
        {
            for (GridNode? node = searcher.NeedCheck(cell) ? cell.Nodes : null; node is not null; node = node.Next)
            {
                SimCollider other = node.Collider;
                if (Stamp(ref other.SearchVersion, SearchVersion) && other.IsEnable && searcher.NeedCheck(other)
                    && searcher.FindPair(other) is null)
                {
                    CollisionPair.Create(searcher, other).AddToListS(ref _pairs);
                }
            }
        }
    }

    /// <summary>True when this is the first meeting in the search of that version.</summary>
    private static bool Stamp(ref uint stamp, uint version)
    {
        bool isNew = stamp != version;
        stamp = version;
        return isNew;
    }
}
