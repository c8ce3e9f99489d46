namespace Vexmoor.Client;

/// <summary>Name and rank under the avatar, which say on every tab whose profile this is.</summary>
[NeedsRect]
public sealed class ProfileNamePlate : PlayerCell
{
    public Text PlayerName = null!;
    public Image CupIcon = null!;
    public Text CupName = null!;

    public void InitUI(PlayerInfo player) => Watch(player);

    protected override void Show(PlayerInfo player)
    {
        PlayerName.Value = player.UserName;
        ShowCup(player, CupIcon, CupName);
    }
}
