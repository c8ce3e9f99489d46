namespace Vexmoor.Client;

/// <summary>The colours of one visual: those of the battle settings, or its own for the own, the other and no camp.</summary>
public class CampColors
{
    public bool UseDefCol = true;

    /// <summary>A shorter list serves the remaining camps with its last colour.</summary>
    public Color[] Colors = [new(0, 0, 1), new(1, 0, 0), new(1, 0, 0)];

    private bool UsesCampColor => UseDefCol || Colors.Length == 0;

    public Color ColorOf(int campIdx)
    {
        if (!UsesCampColor)
        {
            return Colors[Math.Min(campIdx, Colors.Length - 1)];
        }

        CampColorGroup group = BattleConfig.Instance.CampColor;
        return campIdx switch
        {
            CampColorizer.OwnCamp => group.SelfCamp,
            CampColorizer.OtherCamp => group.EnemyCamp,
            _ => group.MidCamp,
        };
    }

    /// <summary>A colour of the battle settings keeps the present alpha; an own colour brings its own.</summary>
    public Color Recolor(Color present, int campIdx) => UsesCampColor ? ColorOf(campIdx).WithAlpha(present.A) : ColorOf(campIdx);
}
