/*
 * Samples the managed heap on every update and shows it in whole megabytes. Show compares the
 * sample with the last pair in _shown, which tells it both whether the label is stale and whether
 * the heap has leapt. The Pack methods and Clear push the memory up or down by hand.
 */
namespace Vexmoor.Client;

/// <summary>
/// A developer's overlay: the heap's megabytes. When it leaps from one frame to the next, the screen is saved as a picture.
/// </summary>
[NeedsRect]
public sealed class HeapWatcher : Component, IUpdate
{
    private const int Megabyte = 1 << 20, LeapMegabytes = 10;

    public Text Label = null!;

    private (long Heap, long Used) _shown;
    private string _lastLeap = "";

    /// <summary>
    /// The committed size stems from the last collection and can lag behind; Max keeps the heap
    /// from falling below the used bytes read with it.
    /// </summary>
    private static long HeapBytes => Math.Max(GC.GetGCMemoryInfo().TotalCommittedBytes, UsedBytes);

    private static long UsedBytes => GC.GetTotalMemory(forceFullCollection: false);

    public void Update() => Show(HeapBytes / Megabyte, UsedBytes / Megabyte);

    public void PrintMemory()
    {
        float heap = (float)HeapBytes / Megabyte;
        float used = (float)UsedBytes / Megabyte;
        Log.Info($"使用内存={used}M\n剩余内存={heap - used}M\n托管堆内存={heap}M");
    }

    public void PackMem200() => Pack(207_667_200, "申请200M 内存");

    public void PackMem10() => Pack(10 * Megabyte, "申请10M");

    public void Clear() => GC.GetTotalMemory(forceFullCollection: true);

    internal void Show(long heap, long used)
    {
        if ((heap, used) == _shown)
        {
            return;
        }

        // The first reading after OnEnable counts as no growth, as _shown is then zero. Later, 120
        // to 131 gives 11, a leap; 120 to 129 does not.
        long growth = _shown.Heap > 0 ? heap - _shown.Heap : 0;
        _shown = (heap, used);
        if (growth >= LeapMegabytes)
        {
            string path = Path.Combine(Folders.Persistent, $"{DateTime.Now:yyyy-MM-dd}.png");
            _lastLeap = $"\n间隔两帧分配内存:{growth}, 保存：{path}";
            if (Graphics.IsAvailable)
            {
                Guarded.Call(Screen.CaptureToFile, path);
            }
        }

        Label.Value = $"分配内存:{heap}; 使用内存{used}; 未使用内存:{heap - used}; 两帧分配差--- >{growth}{_lastLeap}";
    }

    protected override void OnEnable() => _shown = default;

    private void Pack(int bytes, string note)
    {
        // Keeps the array reachable up to this call; afterwards the collector may take it.
        GC.KeepAlive(new byte[bytes]);
        Log.Info(note);
        PrintMemory();
    }
}
