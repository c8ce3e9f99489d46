/*
 * Shows one record of the damage ranking: icon, stars, damage and bar. The panel calls FreshView
 * on each refresh, and the element remembers the last piece and number so that only changed parts
 * are set again, while the bar gets its new share each time.
 */
namespace Vexmoor.Client;

/// <summary>One kind of piece in the damage ranking.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIDPSElement", true)]
public sealed class UIDPSElement : PrefabInstance<UIDPSElement>
{
    public Image Image_Icon = null!;
    public Image Ground = null!;
    public UIImageProgressTween ImageProgress_DPS = null!;
    public Text Text_DPS = null!;
    public Transform StarPoint = null!;
    public Color[] StarColors = [];

    private uint _entityResId;
    /// <summary>
    /// No real damage is -1, so a first value of 0 is also written.
    /// </summary>
    private long _damage = -1;

    public void FreshView(BattlePlayerChessmanStat data, float progress)
    {
        if (data.ChessmanEntityResId != _entityResId)
        {
            ShowPiece(data.ChessmanEntityResId);
        }

        // Fixed point becomes whole damage here; a gain of less than one whole point leaves the
        // text alone.
        long damage = data.TotalDamage / FixedMath.One;
        if (damage != _damage)
        {
            _damage = damage;
            Text_DPS.Value = NumberText.Exact(damage);
        }

        ImageProgress_DPS.FreshValue(progress);
    }

    private void ShowPiece(uint entityResId)
    {
        _entityResId = entityResId;
        ChessmanCardRes? card = ChessmanCardResManager.Instance.GetResByEntityId(entityResId);
        // Without a card there are no stars. Level 2 with three colours shows the first two stars
        // in the second colour; a level above the number of colours is cut to it.
        int stars = Math.Min((int)(card?.CardLvl ?? 0), StarColors.Length);
        Image_Icon.Sprite = UIBattleHelper.GetHeroIcon(ChessmanCardRes.EntityResIdToCardId(entityResId));
        Image_Icon.SceneObject.SetActive(Image_Icon.Sprite != null);
        Ground.Sprite = QualityLook.Cell((int)(card?.Quality ?? 0));
        for (int i = 0; i < StarPoint.ChildCount; i++)
        {
            Image star = StarPoint.GetChild(i).GetComponent<Image>()!;
            star.SceneObject.SetActive(i < stars);
            star.Color = StarColors[Math.Max(0, stars - 1)];
        }
    }
}
