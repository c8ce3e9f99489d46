namespace Vexmoor.Client;

/// <summary>One lane of the barrage. A line that finds it busy queues up behind the last one.</summary>
[NeedsRect]
public sealed class UIBarrageElement : Component, IUpdate
{
    private const string TextKey = "UI/Prefabs/Common/UIBarrageElementText";
    private const string ImageKey = "UI/Prefabs/Common/UIBarrageElementImage";

    /// <summary>Towards the end of a preparation the news of eight players queue up in both lanes.</summary>
    private const int UsualTexts = 32, UsualImages = 32;

    private const float CrossingSeconds = 10;
    private const float GapSeconds = 1.5f;
    private const float QueuedGapSeconds = 0.3f;
    private const float StaleSeconds = 12;

    /// <summary>The hidden line, where each one starts.</summary>
    public RectTransform BornPoint = null!;

    private readonly List<RectTransform> _lines = [];
    private readonly Stack<RectTransform> _spareLines = [];
    private float _width;

    /// <summary>Seconds until the last line is well clear of the start.</summary>
    public float EmitCoolTime { get; private set; }

    /// <summary>A further line would be old news before it is seen.</summary>
    public bool IsCrowded => EmitCoolTime > StaleSeconds;

    public int LineCount => _lines.Count;

    private float Speed => _width / CrossingSeconds;

    public static void Warmup()
    {
        Warmupper.WarmupArtRes(TextKey, 0, UsualTexts);
        Warmupper.WarmupArtRes(ImageKey, 0, UsualImages);
    }

    public bool CanEmit() => EmitCoolTime <= 0;

    public void EmitBarrage(float canvasWidth, object?[] contents)
    {
        _width = canvasWidth;
        RectTransform line = _spareLines.TryPop(out RectTransform? spare) ? spare : MakeLine();
        line.SceneObject.SetActive(true);

        // A ready-made line brings its own ground.
        line.GetComponent<Image>()!.Enabled = contents is not [Engine.SceneObject];
        foreach (object? content in contents)
        {
            Add(line, content);
        }

        Layout.RebuildNow(line);
        float waitSeconds = MathF.Max(0, EmitCoolTime - GapSeconds + QueuedGapSeconds);
        line.AnchoredPosition = new Vector2(waitSeconds * Speed, 0);
        EmitCoolTime = waitSeconds + line.Rect.Width / Speed + GapSeconds;
        _lines.Add(line);
    }

    public void Update()
    {
        EmitCoolTime = MathF.Max(0, EmitCoolTime - Time.Delta);
        for (int i = _lines.Count - 1; i >= 0; i--)
        {
            RectTransform line = _lines[i];
            line.AnchoredPosition -= new Vector2(Speed * Time.Delta, 0);
            if (line.AnchoredPosition.X > -(_width + line.Rect.Width))
            {
                continue;
            }

            for (int child = line.ChildCount - 1; child >= 0; child--)
            {
                GameObjectPoolMgr.Recycle(line.GetChild(child).SceneObject);
            }

            line.SceneObject.SetActive(false);
            _spareLines.Push(line);
            _lines.RemoveAt(i);
        }
    }

    // The first one must not wait for the first news, which comes while the match runs.
    protected override void OnCreate() => _spareLines.Push(MakeLine());

    private static void Add(Transform line, object? content)
    {
        switch (content)
        {
            case string words:
                GameObjectPoolMgr.Alloc(TextKey, line)?.GetComponent<Text>()?.Value = words;
                break;
            case Sprite sprite:
                GameObjectPoolMgr.Alloc(ImageKey, line)?.GetComponent<Image>()?.Sprite = sprite;
                break;
            case Sprite[] sprites:
                Array.ForEach(sprites, sprite => Add(line, sprite));
                break;
            case SceneObject piece:
                Utility.ResetTransfrom(piece.Transform, line);
                break;
        }
    }

    private RectTransform MakeLine() => BornPoint.SceneObject.Clone(Transform).RectTransform;
}
