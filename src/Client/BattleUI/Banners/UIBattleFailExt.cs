/*
 * Turns one fight result into the loss lines and the icons of the enemy pieces that survived.
 * FreshView fills it all in one pass and hides the whole component when there is no result. Update
 * works apart from that data and looks only at whether the hero shop is open.
 */
namespace Vexmoor.Client;

/// <summary>The health that a lost fight has cost, and who took it. It gives way to the shop.</summary>
[NeedsRect]
public sealed class UIBattleFailExt : Component, IUpdate
{
    public SceneObject goWildRoot = null!;
    public Text Text_Wild_Value = null!;
    public SceneObject totalRoot = null!;
    public Text Text_TotalDecHp = null!;
    public SceneObject monsterRoot = null!;
    public Text Text_MonsterDecHp = null!;
    public SceneObject reduceRoot = null!;
    public Text Text_ReduceDecHp = null!;
    public SceneObject gird = null!;
    public UIHeroSimpleIconElementDecHp prefab = null!;

    private ViewList<UIHeroSimpleIconElementDecHp>? _icons;

    public void FreshView(BattleAreaResultParam? param)
    {
        SceneObject.SetActive(param != null);
        if (param == null)
        {
            return;
        }

        // Wild damage above zero decides the layout. With WildMonsterDecHp 3, the total, the
        // monster line and the icons go, and only a positive ReduceHp adds a second line.
        bool isWild = param.WildMonsterDecHp > 0;
        ShowLine(goWildRoot, Text_Wild_Value, param.WildMonsterDecHp, isWild);
        ShowLine(totalRoot, Text_TotalDecHp, param.DecHp, !isWild);
        ShowLine(monsterRoot, Text_MonsterDecHp, param.SummonDecHp, !isWild && param.SummonDecHp > 0);
        ShowLine(reduceRoot, Text_ReduceDecHp, param.ReduceHp, param.ReduceHp > 0);
        List<KeyValuePair<ChessmanCardRes, int>> survivors = isWild ? [] : [.. param.LeftEnemyDecHpDict];
        gird.SetActive(survivors.Count > 0);
        // Built on first use, because a field initializer cannot read prefab, which is itself a
        // field.
        _icons ??= new ViewList<UIHeroSimpleIconElementDecHp>(prefab);
        _icons.Show(survivors, static (icon, piece) => icon.FreshView(new ChessmanCardData { Res = piece.Key }, piece.Value));
    }

    public void Update() => SceneObject.SetActive(UIHeroSelectPanel.Instance is not { IsOpen: true });

    private static void ShowLine(SceneObject line, Text label, int value, bool shown)
    {
        line.SetActive(shown);
        label.Value = value.ToCachedString();
    }
}
