namespace Vexmoor.Client;

/// <summary>A row or card that shows a player, and follows the changes of that player's record.</summary>
public abstract class PlayerCell : Component
{
    private PlayerInfoMonitor? _monitor;

    /// <summary>None while the cell is empty.</summary>
    public PlayerInfo? Player => _monitor?.Info;

    protected bool IsSelf => Player?.UserId == SelfPlayerInfo.Instance.UserId;

    /// <summary>A rating of an earlier season counts as none.</summary>
    public static void ShowCup(PlayerInfo player, Image badge, Text name)
    {
        CupData? cup = CupDataMgr.Instance.GetCupDataByScore(player.IsCurrSeason ? player.MMR : 0);
        badge.Sprite = UIAtlasManager.Instance.LoadSprite(cup?.Icon2);
        name.SetKey(player.IsCurrSeason ? cup?.Name : "SeasonPlay_36");
    }

    /// <summary>Says where the player is, in a sign and in words. False for one who is away.</summary>
    protected static bool ShowState(PlayerInfo player, Image sign, Text words)
    {
        (string key, string color) = player.Status switch
        {
            PLAYERSTATUS.PLAYERSTATUS_HALL => ("Friend_State_Hall", "wisp.300"),
            PLAYERSTATUS.PLAYERSTATUS_TEAM => ("Friend_State_Team", "sky.300"),
            PLAYERSTATUS.PLAYERSTATUS_PVP => ("Friend_State_Match", "mark.number"),
            _ => ("Friend_State_Away", "text.soft"),
        };
        sign.Sprite = player.GetStateSprite();
        sign.SceneObject.SetActive(sign.Sprite != null);
        words.Key = key;
        sign.Color = words.Color = Theme.Color(color);
        return sign.Sprite != null;
    }

    /// <summary>Shows the player at once, and again at every change.</summary>
    protected void Watch(PlayerInfo? player)
    {
        _monitor ??= new PlayerInfoMonitor { Callback = Show };
        if (_monitor.Info != player)
        {
            _monitor.Info = player;
        }

        if (player != null)
        {
            Show(player);
        }
    }

    protected abstract void Show(PlayerInfo player);

    protected override void OnDestroy() => _monitor?.Info = null;
}
