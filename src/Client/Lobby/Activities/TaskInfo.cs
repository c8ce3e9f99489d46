namespace Vexmoor.Client;

/// <summary>A task of a new player's calendar: its row, and how far the player is with it.</summary>
public sealed class TaskInfo(ActivityData row)
{
    private const uint ClaimableRank = 100000049, OpenRank = 200000049, ClaimedRank = 300000049;

    private readonly Dictionary<string, string> _descriptions = [];

    public ActivityData BaseData { get; } = row.Clone();

    public uint Id => BaseData.Id;

    public bool IsLock { get; set; } = true;

    public bool IsGot { get; set; }

    public int TargetProg => BaseData.Cond?.Para is [int target, ..] ? target : 0;

    /// <summary>Never above the target.</summary>
    public int CurProg
    {
        get;
        set
        {
            PreProg = field;
            field = Math.Min(value, TargetProg);
        }
    }

    /// <summary>The progress before its last change.</summary>
    public int PreProg { get; set; }

    public bool IsFinish => CurProg >= TargetProg;

    public bool CanGot => IsFinish && !IsGot;

    public bool CanGoto => !IsGot;

    public bool CanShowProcess => TargetProg > 0;

    /// <summary>Progress and target are shown in whole multiples of this.</summary>
    public int Unit => (int)Math.Clamp(BaseData.Unit, 1, int.MaxValue);

    /// <summary>0 to 1.</summary>
    public float CurProgRatio => TargetProg / Unit is > 0 and var whole ? (float)(CurProg / Unit) / whole : 0;

    public string ProcessText => BaseData.Cond?.Type == CONDTYPE.PLAYER_CUP
        ? $"({CupName(CurProg)}/{CupName(TargetProg)})"
        : $"({NumberText.Progress(CurProg / Unit, TargetProg / Unit)})";

    public string Title => Localization.GetCfgText(BaseData.Title);

    public string Des
    {
        get
        {
            string language = Localization.Instance.CurrentLanguage;
            if (!_descriptions.TryGetValue(language, out string? text))
            {
                text = TableTexts.Task(BaseData.Desc, BaseData.Cond);
                _descriptions[language] = text;
            }

            return text;
        }
    }

    /// <summary>Lowest first: claimable, unfinished, claimed, each by id.</summary>
    public uint SortVal => Id + (IsGot ? ClaimedRank : IsFinish ? ClaimableRank : OpenRank);

    private static string CupName(int cup) =>
        CupDataMgr.Instance.GetCupDataByCupID((uint)cup) is { } data ? Localization.GetCfgText(data.Name) : "";
}
