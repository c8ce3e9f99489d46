namespace Vexmoor.Client;

/// <summary>
/// Asks whether to protect the player's rank. The game has no such protection, so no screen opens it and "OK" does nothing.
/// </summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Common/UIPopupDanSecurity", true)]
public sealed class UIPopupDanSecurity : UIMenu<UIPopupDanSecurity>
{
    public Text txtMainTitle = null!;
    public Text txtMainTitle2 = null!;
    public Text textComment = null!;

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);
}
