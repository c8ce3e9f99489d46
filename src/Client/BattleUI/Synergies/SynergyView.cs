namespace Vexmoor.Client;

/// <summary>What a synergy's row and badge share: the sign in the metal of its level, and one pip for each level.</summary>
[NeedsRect]
public abstract class SynergyView<T> : PrefabInstance<T>
    where T : SynergyView<T>
{
    private static readonly string[] Metals = ["off", "bronze", "silver", "gold"];

    public Image Image_Icon = null!;
    public VerticalGradient Ground = null!;
    public Text Text_GrounpCount = null!;

    /// <summary>One child for each level that a synergy may have.</summary>
    public Transform BuffEffectContent = null!;
    public Image[] ProgressActivePoints = [];

    private int _levels;

    public IdentityBattleData? Data { get; private set; }

    /// <summary>The count that the next level needs, or that the last one needed.</summary>
    protected int Threshold { get; private set; }

    /// <summary>The levels that were reached when it was last filled.</summary>
    public int GetBuffProgress() => _levels;

    public virtual void ClearView()
    {
        Data = null;
        _levels = 0;
        Image_Icon.Sprite = null;
        Text_GrounpCount.Value = "";
        SceneObject.SetActive(false);
    }

    protected void Fill(IdentityBattleData record)
    {
        SceneObject.SetActive(true);
        Data = record;
        _levels = record.EffectNum;
        IdentityEffectRes[] effects = record.Res.Effects;
        Threshold = effects.Length == 0 ? 0 : effects[Math.Min(_levels, effects.Length - 1)].Num;
        for (int i = 0; i < BuffEffectContent.ChildCount; i++)
        {
            BuffEffectContent.GetChild(i).SceneObject.SetActive(i < effects.Length);
            ProgressActivePoints[i].SceneObject.SetActive(i < _levels);
        }

        string metal = _levels > 0 && _levels >= effects.Length ? Metals[^1] : Metals[Math.Min(_levels, Metals.Length - 2)];
        Ground.Top = Theme.Color($"synergy.{metal}.0");
        Ground.Bottom = Theme.Color($"synergy.{metal}.1");
        Image_Icon.Color = Theme.Color($"synergy.{metal}.2");
        Image_Icon.Sprite = UIBattleHelper.GetTotemIcon(record.Res.ResId);
    }
}
