namespace Vexmoor.Client;

/// <summary>The sign of a race or profession. With a label and a button it opens the synergy's tip.</summary>
[NeedsRect]
public sealed class UIHeroJob : Component
{
    public Image picIconJob = null!;
    public Text? Label;
    public AdaptionDir TipSide = AdaptionDir.None;

    private IdentityRes? _identity;

    /// <summary>None hides the sign.</summary>
    public void InitUI(IdentityRes? identity)
    {
        _identity = identity;
        SceneObject.SetActive(identity != null);
        if (identity != null)
        {
            picIconJob.Sprite = UIBattleHelper.GetTotemIcon(identity.ResId);
            Label?.Value = identity.LocalizedName;
        }
    }

    /// <summary>Shows a sprite that stands for no identity.</summary>
    public void InitUI(string jobName)
    {
        _identity = null;
        SceneObject.SetActive(true);
        picIconJob.Sprite = UIAtlasManager.Instance.LoadSprite(jobName);
    }

    public void ShowItemComment() =>
        UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Totem, new BubbleTipViewData(SceneObject, _identity, true, TipSide));
}
