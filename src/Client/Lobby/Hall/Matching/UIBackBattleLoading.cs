namespace Vexmoor.Client;

/// <summary>Covers the board while a match catches up with the others.</summary>
[ResourceConfig("UI/Prefabs/Hall/Loading/UIBackBattleLoading")]
public sealed class UIBackBattleLoading : UIMenu<UIBackBattleLoading>
{
    public static void Show(bool shown)
    {
        if (shown)
        {
            IsVisable = true;
        }
        else
        {
            DestroyInstance();
        }
    }
}
