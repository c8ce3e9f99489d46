namespace Vexmoor.Client;

/// <summary>
/// The hall's left side: the player's card, the list of personal screens under it, and the team panel that makes way for that.
/// </summary>
public sealed class CityLeftPanel : Component, IUpdate
{
    public CityMainPlayerButton CityMainPlayerButton = null!;
    public RectTransform DropList = null!;
    public CanvasGroup CityTeamPanle = null!;

    /// <summary>How far the team panel slides to the left while it fades out.</summary>
    public float Offent = 150;

    /// <summary>In seconds.</summary>
    public float MoveDuration = 0.4f;

    private Tween? _slide;
    private float? _teamRestX;

    public bool IsListShown => DropList.SceneObject.ActiveSelf;

    public void OnMainPlayerBtnClick()
    {
        if (_slide is not { IsPlaying: true })
        {
            ShowList(!IsListShown);
        }
    }

    public void ShowList(bool shown)
    {
        DropList.SceneObject.SetActive(shown);
        if (shown)
        {
            BackKey.Add(CloseList);
        }
        else
        {
            BackKey.Remove(CloseList);
        }

        RectTransform team = CityTeamPanle.RectTransform;
        _teamRestX ??= team.AnchoredPosition.X;
        _slide?.Kill();
        _slide = Tween.To(team, () => team.AnchoredPosition.X, x => team.AnchoredPosition = team.AnchoredPosition with { X = x },
            _teamRestX.Value - (shown ? Offent : 0), MoveDuration);
        Tween.To(CityTeamPanle, () => CityTeamPanle.Alpha, alpha => CityTeamPanle.Alpha = alpha, shown ? 0f : 1f, MoveDuration);
        CityTeamPanle.BlocksRaycasts = !shown;
    }

    /// <summary>Opens a row's screen. The list is open again when the player comes back from it.</summary>
    public void OnFunctionSkipByType(CityDropBtnType type)
    {
        ShowList(false);
        FunctionSkip.OpenUI(type.ToString(), type == CityDropBtnType.UIHallMainPlayer ? [SelfPlayerInfo.Instance.PlayerInfo] : []);
        RecordMgr.Instance.SetBool(eRecordName.HallMain, eRecordKey.HallMainOptMenu, true);
        RecordMgr.Instance.SetRemoveTag(eRecordName.HallMain, true);
    }

    public void Update()
    {
        if (IsListShown && _slide is not { IsPlaying: true } && Input.IsPressOutside(DropList, CityMainPlayerButton.RectTransform))
        {
            CloseList();
        }

        // Beside the list, the unfolded panel would hide the avatar.
        if (IsListShown && CityTeamPanle.GetComponent<CityTeamPanel>() is { IsFolded: false } team)
        {
            team.SwitchShowTab(team.ShowType, bFold: true);
        }
    }

    protected override void OnDisable() => BackKey.Remove(CloseList);

    private void CloseList() => ShowList(false);
}
