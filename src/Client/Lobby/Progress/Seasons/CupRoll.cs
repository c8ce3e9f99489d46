using System.Collections;

namespace Vexmoor.Client;

/// <summary>A wheel of a slot machine that rolls from one cup to another, past others. It shows their pictures or their names.</summary>
public sealed class CupRoll : Component
{
    private const float RunSeconds = 0.6f;
    private const float SmoothSeconds = 1;
    private const float StopSeconds = 1;

    // In cells a second.
    private const float TopSpeed = 9;
    private const float LeastSpeed = 3;

    private const float TickMs = 300;

    /// <summary>The names of the cups that pass by.</summary>
    private static readonly string[] Fillers =
    [
        "pawn3rdDan", "pawn8thDan", "knight2ndDan", "bishop3rdDan", "bishop5thDan",
        "bishop7thDan", "bishop9thDan", "rook5thDan", "rook8thDan", "King2thDan",
    ];

    /// <summary>Two, which take turns. Each has an image or a text.</summary>
    public RectTransform[] Cells = [];

    [Names(AudioManager.ClipNames)]
    public string TickSound = "";

    [Names(AudioManager.ClipNames)]
    public string StopSound = "";

    private bool _isHurried;

    public void Show(CupData cup)
    {
        Fill(Cells[0], cup);
        Cells[1].SceneObject.SetActive(false);
    }

    /// <summary>Shows the target of the roll at once.</summary>
    public void Hurry() => _isHurried = true;

    /// <summary>The first cell that comes in after the wheel has slowed down is the target. The wheel comes to rest on it.</summary>
    public IEnumerator RollTo(CupData target)
    {
        _isHurried = false;
        float time = 0;
        float fallen = 0;

        // While it slows down evenly to a stop, a cell takes twice as long as at constant speed.
        float restTime = 2 / LeastSpeed;
        Cells[1].SceneObject.SetActive(true);
        for (bool isLast = false; !isLast && !_isHurried; fallen -= 1)
        {
            isLast = time > RunSeconds + SmoothSeconds + StopSeconds;
            Fill(Cells[1], isLast ? target : RandomFiller() ?? target);
            if (TickSound != "" && Util.OperateCD.IsOperate("seasonroll", TickMs))
            {
                UISounds.Play(TickSound);
            }

            while (fallen < 1 && !_isHurried)
            {
                Place(fallen);
                yield return null;
                time += Time.Delta;
                fallen += isLast ? (1 - fallen) * Mathf.SlowingStep(ref restTime, Time.Delta) : SpeedAt(time) * Time.Delta;
            }

            Array.Reverse(Cells);
        }

        Place(0);
        Show(target);
        if (StopSound != "")
        {
            UISounds.Play(StopSound);
        }
    }

    private static float SpeedAt(float time) => time < RunSeconds
        ? TopSpeed * time / RunSeconds
        : float.Lerp(TopSpeed, LeastSpeed, Mathf.Clamp01((time - RunSeconds - SmoothSeconds) / StopSeconds));

    private static void Fill(RectTransform cell, CupData cup)
    {
        cell.GetComponent<Image>()?.Sprite = CupStanding.Of(cup).Picture;
        cell.GetComponent<Text>()?.Value = CupStanding.Of(cup).Name;
    }

    private static CupData? RandomFiller()
    {
        string name = Fillers[EngineRandom.Range(0, Fillers.Length)];
        return CupDataMgr.Instance.Cups.FirstOrDefault(cup => cup.Name == name);
    }

    private void Place(float fallen)
    {
        float height = SceneObject.RectTransform.Rect.Height;
        Cells[0].AnchoredPosition = new Vector2(0, -fallen * height);
        Cells[1].AnchoredPosition = new Vector2(0, (1 - fallen) * height);
    }
}
