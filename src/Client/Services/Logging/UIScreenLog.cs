/*
 * Collects lines in a queue and rebuilds the panel's text from it at most once per late update,
 * however many lines arrived in between. Log leads to Add, which marks the text dirty, and
 * LateUpdate does the drawing. Both canvases stay inactive while the queue is empty.
 */
namespace Vexmoor.Client;

/// <summary>A panel over everything that shows the latest lines which <see cref="DebugLogger.Print"/> was given.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Common/UIScreenLog")]
public sealed class UIScreenLog : PrefabSingleton<UIScreenLog>, ILateUpdate
{
    public const int MaxLine = 500;

    public ScrollView SRTxt = null!;
    public Text Text = null!;
    public Text BtnPauseTxt = null!;
    public Text BtnHideTxt = null!;
    public SceneObject BtnCanvas = null!;
    public SceneObject TxtCanvas = null!;

    private readonly Queue<string> _lines = [];
    private bool _dirty;

    /// <summary>Set by the close button; from then on nothing is shown.</summary>
    public static bool Disabled { get; internal set; }

    /// <summary>Lines still collect, but the shown text stays.</summary>
    public bool Paused { get; private set; }

    public bool Hidden { get; private set; }

    public static void Log(object? obj)
    {
        if (obj != null && !Disabled)
        {
            Instance?.Add(obj.ToString() ?? "");
        }
    }

    public void Add(string text)
    {
        foreach (string line in text.Split('\n'))
        {
            _lines.Enqueue(line);
        }

        // Leaves at most 499 lines: 498 kept and 3 new make 501, so the two oldest go.
        while (_lines.Count >= MaxLine)
        {
            _lines.Dequeue();
        }

        // A redraw that was already due stays due when a pause sets in.
        _dirty |= !Paused;
    }

    public void Clear()
    {
        _lines.Clear();
        // Marked even while paused, so clearing also empties the shown text.
        _dirty = true;
    }

    public void OnClickClose()
    {
        // Log checks this before it touches Instance, so later lines do not ask for the panel
        // again.
        Disabled = true;
        DestroyInstance();
    }

    public void OnClickPauseResume() => BtnPauseTxt.Value = (Paused = !Paused) ? "▶" : "||";

    public void OnClickShowHide() => BtnHideTxt.Value = (Hidden = !Hidden) ? "▲" : "▼";

    public void LateUpdate()
    {
        BtnCanvas.SetActive(_lines.Count > 0);
        TxtCanvas.SetActive(_lines.Count > 0 && !Hidden);
        if (!_dirty)
        {
            return;
        }

        _dirty = false;
        Text.Value = string.Concat(_lines.Select(line => line + "\n"));
        // The layout must take in the new text first, because the scroll position below is
        // relative to the content's size.
        Layout.RebuildNow(SRTxt.Content!);
        SRTxt.NormalizedPosition = Vector2.Zero;
    }
}
