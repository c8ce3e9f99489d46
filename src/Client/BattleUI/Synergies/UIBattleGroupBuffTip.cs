/*
 * Shows one synergy as a badge whose single text is either the name or the active count over the
 * threshold. FreshView fills the badge from a record, and SetBuffNameActive then writes that text.
 * A null record leaves the content as it was, and ShowType.None leaves the text as Fill left it.
 */
namespace Vexmoor.Client;

/// <summary>A synergy's badge: its sign with the name or the count.</summary>
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIBattleGroupBuffTip", true)]
public sealed class UIBattleGroupBuffTip : SynergyView<UIBattleGroupBuffTip>
{
    public Image Image_BG = null!;

    public enum ShowType
    {
        None,
        NameShow,
        CountShow,
    }

    public void FreshView(IdentityBattleData? record, ShowType type)
    {
        if (record == null)
        {
            return;
        }

        Fill(record);
        if (type != ShowType.None)
        {
            SetBuffNameActive(type == ShowType.NameShow);
        }
    }

    public void FreshView(IdentityBattleData? record, ShowType type, bool showBg)
    {
        FreshView(record, type);
        // Set last, because showing the name hides the background. It also applies when the record
        // is null.
        Image_BG.SceneObject.SetActive(showBg);
    }

    public void SetBuffNameActive(bool value)
    {
        if (Data == null)
        {
            return;
        }

        // With 2 active and a threshold of 4 this reads "2/4", the 2 larger and brighter.
        Text_GrounpCount.Value = value
            ? Data.Res.LocalizedName
            : $"<color=#e5eaf5><size=24>{Data.ActiveCount}</size></color>/<color=#919191><size=20>{Threshold}</size></color>";
        if (value)
        {
            Image_BG.SceneObject.SetActive(false);
        }
    }

    public override void ClearView()
    {
        base.ClearView();
        SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true).ForEach(static graphic => graphic.Material = null);
    }
}
