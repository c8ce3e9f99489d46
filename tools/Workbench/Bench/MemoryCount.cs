namespace Vexmoor.Workbench;

/// <summary>What the process holds after a full collection, in the order of <see cref="Headings"/>.</summary>
internal sealed record MemoryCount(double[] Values)
{
    public static string[] Headings => ["heap MB", "outside the heap MB", "process MB", "textures", "objects"];

    public IEnumerable<string> Cells => Values.Select(value => $"{value:0.#}");

    public static MemoryCount Take()
    {
        Graphics.Finish();
        long heap = GC.GetTotalMemory(forceFullCollection: true);

        // Hands the collector's spare room back, which would otherwise hide what the process needs.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        long process = Environment.WorkingSet;
        long outside = process - GC.GetGCMemoryInfo().TotalCommittedBytes;
        int objects = Scene.Loaded.SelectMany(scene => scene.Roots)
            .Sum(root => root.GetComponentsInChildren<Transform>(includeInactive: true).Count());
        return new MemoryCount([heap / 1e6, outside / 1e6, process / 1e6, Texture.DeviceCount, objects]);
    }

    public static MemoryCount MostOf(List<MemoryCount> counts) =>
        new([.. Headings.Select((_, column) => counts.Max(count => count.Values[column]))]);

    public IEnumerable<string> CellsComparedWith(MemoryCount earlier) =>
        Values.Zip(earlier.Values, (now, before) => $"{now:0.#} ({now / before - 1:+0.0%;-0.0%})");
}
