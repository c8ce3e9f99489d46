namespace Vexmoor.Client;

/// <summary>The book in the lobby.</summary>
[ResourceConfig("UI/Prefabs/Hall/PicBook/UIHallPicBook")]
public sealed class UIHallPicBook : UIMenu<UIHallPicBook>
{
    public PageHost Panle = null!;

    public static bool WasVisited => AccountProfile.GetProfileInt(VisitKey) > 0;

    /// <summary>A piece's scene is on its way. Tabs, filters and closing are ignored meanwhile.</summary>
    public bool IsLoading => Panle.IsLocked;

    private static string VisitKey => "NewPlayer" + SelfPlayerInfo.Instance.UserId;

    /// <param name="arg">An <see cref="AttachTab"/>. Without one the first visit opens the manual, and later ones the pieces.</param>
    public static void OpenUI(object? arg)
    {
        bool wasVisited = WasVisited;
        if (!wasVisited)
        {
            AccountProfile.SetProfileInt(VisitKey, 1);
            AccountProfile.Save();
            NoticeManager.Instance.NotifyDataChange();
        }

        // A task that leads here and names no tab passes None.
        uint usual = wasVisited ? AttachTab.PicBookHero : AttachTab.PicGameManual;
        HallPicBookState.Enter(arg is uint tab and not AttachTab.None ? tab : usual);
    }

    public static void ShowUI(object? arg) => ShowWith(book => book.ShowBtn(arg as uint? ?? AttachTab.PicBookHero));

    public void ShowBtn(uint tab)
    {
        if (!IsLoading)
        {
            Panle.Show(tab);
        }
    }

    /// <summary>Gives way to the page of one piece, as soon as the scene of its race stands.</summary>
    public void ShowPiece(List<ChessmanCardRes> pieces, ChessmanCardRes piece)
    {
        if (IsLoading)
        {
            return;
        }

        Panle.IsLocked = true;
        UIHallPicBookHeroInfo.LoadSceneOf(piece, stands =>
        {
            if (!IsAlive)
            {
                return;
            }

            Panle.IsLocked = false;
            if (stands)
            {
                IsVisable = false;
                UIHallPicBookHeroInfo.OpenUI(pieces, piece);
            }
        });
    }

    /// <summary>The hall's main page brings the player's town back.</summary>
    public void OnBtnClose()
    {
        if (!IsLoading)
        {
            HallState.GoBack();
        }
    }

    protected override void OnUninitialize() => UIBubbleTips.DestroyInstance();
}
