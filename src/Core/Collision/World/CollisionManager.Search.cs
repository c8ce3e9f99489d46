namespace Vexmoor.Core;

// All queries share the visit stamps, so one whose filter starts another may meet a collider twice: no harm where the best is sought.
public sealed partial class CollisionManager
{
    private static bool Passes(SimCollider collider, Func<SimCollider, bool>? filter) => filter is null || filter(collider);

    private static List<T> NewResult<T>()
    {
        List<T> result = ObjectPool<List<T>>.DefaultAlloc();
        result.Clear();
        return result;
    }

    private Sieve StartSearch(uint campId, CampCheckType cct, uint mask) =>
        new(++SearchVersion, cct.GetTargetCampMask(SimColliderExtensions.GetCampMask(campId)), mask);

    private AreaSearch Search(Vector2d pos, long reach, uint campId, CampCheckType cct, uint mask) =>
        Search(AABB2d.Around(pos, reach), StartSearch(campId, cct, mask));

    private AreaSearch Search(AABB2d box, Sieve sieve) => new(CellsIn(CellRange.Under(box).CutTo(_width, _height)), sieve);

    /// <summary>Lets each collider of the sought camps and layers through once; <c>AnyLayer</c> sifts only cells by layer.</summary>
    private readonly record struct Sieve(uint Version, uint Camps, uint Layers, bool AnyLayer = false)
    {
        public GridNode? Enter(GridInfo cell) => (cell.Mask & Layers) != 0 && (cell.CampMask & Camps) != 0 ? cell.Nodes : null;

        /// <summary>The next collider of a cell that passes; it always has a shape.</summary>
        public SimCollider? Next(ref GridNode? node)
        {
            while (node is not null)
            {
                SimCollider collider = node.Collider;
                node = node.Next;
                if (Stamp(ref collider.SearchVersion, Version) && (AnyLayer || (collider.Mask & Layers) != 0)
                    && (collider.CampMask & Camps) != 0 && collider.Shape is not null)
                {
                    return collider;
                }
            }

            return null;
        }
    }

    private struct AreaSearch(CellWalk cells, Sieve sieve)
    {
        private CellWalk _cells = cells;
        private GridNode? _node;
        private SimCollider? _found;

        public readonly (SimCollider Collider, CollisionShape Shape) Current => (_found!, _found!.Shape!);

        public readonly AreaSearch GetEnumerator() => this;

        public bool MoveNext()
        {
            while ((_found = sieve.Next(ref _node)) is null && _cells.MoveNext())
            {
                _node = sieve.Enter(_cells.Current);
            }

            return _found is not null;
        }
    }
}
