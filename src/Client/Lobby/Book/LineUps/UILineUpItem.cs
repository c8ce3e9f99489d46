/*
 * Shows one line-up with its pictures and texts, and hands a tap to the LineUpPage above it in the
 * hierarchy, which opens the line-up last given to InitUI.
 */
namespace Vexmoor.Client;

/// <summary>A line-up of the list; a tap opens its combinations.</summary>
[NeedsRect]
public sealed class UILineUpItem : Component
{
    public Image picBake = null!;
    public Image picRace = null!;
    public Text textRace = null!;
    public Text textMotto = null!;

    private LineUpData? _lineUp;

    /// <summary>None hides it.</summary>
    public void InitUI(LineUpData? lineUp)
    {
        SceneObject.SetActive(lineUp != null);
        // The object is activated before this check, so a hidden item reappears even when it gets
        // the same line-up again and skips the reloading.
        if (lineUp == null || ReferenceEquals(lineUp, _lineUp))
        {
            return;
        }

        _lineUp = lineUp;
        picBake.Sprite = UIAtlasManager.Instance.LoadSprite(lineUp.Icon);
        picRace.Sprite = UIBattleHelper.GetTotemIcon(lineUp.RaceId);
        textRace.Key = lineUp.Desc;
        textMotto.Value = BattleMetas.Instance.GetIdentityRes(lineUp.RaceId)?.LocalizedDesc ?? "";
    }

    public void OnBtnClick()
    {
        if (_lineUp != null)
        {
            GetComponentInParent<LineUpPage>()?.OpenUIByLineUpData(_lineUp);
        }
    }
}
