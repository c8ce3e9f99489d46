/*
 * Joins a task's table row with the player's progress and claim, and derives from them whether it
 * can be claimed, its sort order, its red point and its texts. The states are worked out on each
 * read, so a change of CurProg, IsGot or the Golden Pass counts from the next read. Setting them
 * raises no event here.
 */
namespace Vexmoor.Client;

/// <summary>One task of the running pass.</summary>
public sealed class BPTaskData(PassportTaskData baseData, BPTaskSeriesData? seriesData = null)
{
    private const long SortStep = 100_000_000;
    private const int GoldenSortOffset = 200;
    private const int FreeSortOffset = 49;

    /// <summary>
    /// The season is part of the key, so the same task id in another season has its own mark.
    /// </summary>
    private readonly string _redPointKey = $"{baseData.Season}_{baseData.Id}";
    private readonly Dictionary<SystemLanguage, string> _descriptions = [];

    public uint Id => baseData.Id;

    public PassportTaskData BaseData => baseData;

    public BPTaskSeriesData? SeriesData => seriesData;

    public bool IsGroupTask => seriesData != null;

    /// <summary>From 1; 0 outside a series.</summary>
    public int Stage { get; internal set; }

    public string CurStageStr => $"{Stage}/{seriesData?.AllStage}";

    /// <summary>
    /// Outside a series this compares 0 with 0 and is true, so NextStage stays 0.
    /// </summary>
    public bool IsMaxStage => Stage >= (seriesData?.AllStage ?? 0);

    public int NextStage => IsMaxStage ? Stage : Stage + 1;

    public int PreProg { get; private set; }

    public int CurProg
    {
        get;
        set
        {
            // Setting an equal value again makes PreProg the same as CurProg.
            PreProg = field;
            field = value;
        }
    }

    /// <summary>
    /// A task without a condition gets 0, so it counts as finished from the start and
    /// CanShowProcess is false.
    /// </summary>
    public int TargetProg { get; } = baseData.Cond?.Para.FirstOrDefault() ?? 0;

    /// <summary>
    /// At least 1, because the progress is divided by it.
    /// </summary>
    public int Unit => (int)Math.Max(1, baseData.Unit);

    public bool IsFinish => CurProg >= TargetProg;

    public bool IsGot { get; set; }

    /// <summary>True when the task is OPEN to the player: a free one always, a golden one with the Golden Pass.</summary>
    public bool IsLock => !baseData.IsCharge || BattlePassportMgr.Instance.IsCharge;

    public bool CanGot => IsFinish && !IsGot && IsLock;

    public bool CanShowProcess => TargetProg > 0;

    /// <summary>A finished golden task without the Golden Pass has one until the player has seen it.</summary>
    public bool IsShowRedPoint => CanGot || (IsFinish && !IsLock && GetTaskRedPoint());

    /// <summary>Claimable tasks first, then unfinished ones, then claimed ones.</summary>
    public long SortVal => (IsGot ? 3 : IsFinish ? 1 : 2) * SortStep + (baseData.IsCharge ? GoldenSortOffset : FreeSortOffset) + Id;

    /// <summary>
    /// Both divisions drop the remainder: with a unit of 60, 150 of 300 is 2 of 5, or 0.4. A target
    /// below one unit gives 0.
    /// </summary>
    public float Process => TargetProg / Unit is > 0 and var target ? (float)(CurProg / Unit) / target : 0;

    public string ProcessText => $"({NumberText.Progress(CurProg / Unit, TargetProg / Unit)})";

    public string Des
    {
        get
        {
            SystemLanguage language = Localization.Instance.CurrentLanguageType;
            // Cached by language, so a switch of language cannot bring up the text of the former
            // one.
            return _descriptions.TryGetValue(language, out string? text)
                ? text
                : _descriptions[language] = TableTexts.Task(baseData.Desc, baseData.Cond);
        }
    }

    public string Title => IsGroupTask
        ? Localization.GetText("BattlePassport_36", Stage, Localization.GetCfgText(baseData.Title))
        : Localization.GetCfgText(baseData.Title);

    public bool GetTaskRedPoint() => AccountProfile.GetProfileInt(_redPointKey) == 1;

    public void SetTaskRedPoint(bool isShow)
    {
        if (isShow != GetTaskRedPoint())
        {
            AccountProfile.SetProfileInt(_redPointKey, isShow ? 1 : 0);
        }
    }
}
