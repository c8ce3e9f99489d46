namespace Vexmoor.Client;

/// <summary>The rank season's challenge, and the change of season that the hall has yet to show.</summary>
public sealed class SeasonMgr : AccountManager<SeasonMgr>
{
    private const string APTag = "Season";

    public event Action? DataChgDlg;

    /// <summary>The change of season that has not been shown. A season's end is kept in the account's profile until the player has seen it.</summary>
    public CloneRankSeason? CloneRankSeason { get; private set; }

    /// <summary>The season whose evaluation the server has announced and not yet sent; 0 for none.</summary>
    public uint SeasonIndex { get; private set; }

    /// <summary>Every task of the running season is done, and its award has not been taken.</summary>
    public bool CanTakeAward =>
        !Player.season.SeasonAwarded && GetSeasonTaskData(SeasonArchivesData.OfCurrentSeason(), out _, out bool isDone) && isDone;

    protected override TcpNetwork[] OtherLines => [BattleConnector.Instance.Network];

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    private static string ProfileKey => APTag + SelfPlayerInfo.Instance.UserId;

    /// <summary>False outside a season.</summary>
    /// <param name="isRedPoint">Every task is done; the award may have been taken.</param>
    public static bool GetSeasonTaskData(SeasonArchivesData? itemSeason, out List<SeasonTaskData> listItem, out bool isRedPoint)
    {
        listItem = [];
        isRedPoint = false;
        if (itemSeason == null || Player.season.CurRankSeason == 0)
        {
            return false;
        }

        SeasonData season = itemSeason.SeasonData;
        bool hasCup = CupDataMgr.Instance.GetCupDataByScore(Player.MaxMMR)?.Cup >= season.Cup;
        listItem.Add(new(Localization.GetText("SeasonPlay_26", Localization.GetCfgText(itemSeason.TaskCupData.Name)), hasCup ? 1u : 0, 1));
        if (season.Cond?.Para is [var target, ..])
        {
            listItem.Add(new(TableTexts.Task(season.CondDesc, season.Cond), Player.season.SeasonTaskProgress, (uint)target));
        }

        isRedPoint = listItem.TrueForAll(task => task.IsDone);
        return true;
    }

    public override void OnLogin(CSRspLogin login)
    {
        GetSaveRankSeason();
        AskIfAnnounced();
        NotifyDataChange();
    }

    public override void Clear()
    {
        CloneRankSeason = null;
        SeasonIndex = 0;
    }

    /// <summary>Loads the change that was saved, unless a newer one is waiting.</summary>
    public void GetSaveRankSeason()
    {
        if (CloneRankSeason == null && AccountProfile.GetProfileString(ProfileKey).Split('|') is [var ended, var begun, var cup, ..]
            && uint.TryParse(ended, out uint oldIndex) && uint.TryParse(begun, out uint newIndex) && uint.TryParse(cup, out uint oldCup))
        {
            CloneRankSeason = CloneRankSeason.CreatSeasonStartByIO(oldIndex, newIndex, oldCup);
        }
    }

    public void SetSeasonNull() => Save("");

    /// <summary>Drops a change that has been shown, and asks for the one that was announced meanwhile.</summary>
    public void EndChange(CloneRankSeason shown)
    {
        if (CloneRankSeason == shown)
        {
            CloneRankSeason = null;
        }

        AskIfAnnounced();
    }

    public void NotifyDataChange() => Guarded.Call(DataChgDlg);

    public void OnReqRankSeasonEval(uint index)
    {
        if (index != 0)
        {
            HallRequest.Send(new(CSMsgID.REQ_RANKSEASON_EVAL) { Req = { RankSeasonEval = new() { Index = index } } }, OnEvaluation,
                options: HallRequestOptions.NoTimeOut);
        }
    }

    public void OnReqRankSeasonAward() => HallRequest.Send(new(CSMsgID.REQ_GET_SEASON_AWARD) { Req = { GetSeasonAward = new() } },
        OnAward, options: HallRequestOptions.Lock);

    private static void ResetChallenge()
    {
        Player.season.SeasonTaskProgress = 0;
        Player.season.SeasonAwarded = false;
    }

    private static void Save(string change)
    {
        AccountProfile.SetProfileString(ProfileKey, change);
        AccountProfile.Save();
    }

    private void AskIfAnnounced()
    {
        if (CloneRankSeason == null)
        {
            OnReqRankSeasonEval(SeasonIndex);
        }
    }

    private void OnEvaluation(CSRspBody answer)
    {
        if (answer.RankSeasonEval is not { } evaluation)
        {
            return;
        }

        AwardConsumeHandler.AddAward(evaluation.Awards);
        SeasonIndex = 0;
        Player.season.SeasonAwarded = false;
        Present(CloneRankSeason.CreatRankSeason(evaluation));
    }

    private void OnAward(CSRspBody answer)
    {
        if (answer.GetSeasonAward is { } given)
        {
            Player.season.SeasonAwarded = true;
            UIPopupAward.Show(AwardConsumeHandler.AddAward(given.Awards));
            NotifyDataChange();
        }
    }

    /// <summary>Has the hall show a change, in place of any that waits.</summary>
    public void Present(CloneRankSeason change)
    {
        CloneRankSeason = change;
        Save(change is { OldCupData: { } cup, RankSeasonEval: var eval } ? $"{eval.OldIndex}|{eval.NewIndex}|{cup.Cup}" : "");
        PopupManager.Instance.OpenPopup();
        NotifyDataChange();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_RANKSEASON_EVAL)]
    private void NtfRankSeasonEvalChange(CSTcpMsg msg)
    {
        if (msg.Ntf.RankSeasonEval is { } news)
        {
            SeasonIndex = news.Index;
            ResetChallenge();
            AskIfAnnounced();
            NotifyDataChange();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_OFF_SEASON_TO_NEW_SEASON)]
    private void NtfSeasonNewSeason(CSTcpMsg msg)
    {
        if (msg.Ntf.OffSeasonToNewSeason is { } news)
        {
            ResetChallenge();
            Present(CloneRankSeason.CreatSeasonStart(news));
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_SEASON_TASK_PROGRESS)]
    private void NtfSeasonTaskProgress(CSTcpMsg msg)
    {
        if (msg.Ntf.SeasonTaskProgress is { } news)
        {
            Player.season.SeasonTaskProgress = news.CurrTaskProgress;
            NotifyDataChange();
        }
    }
}
