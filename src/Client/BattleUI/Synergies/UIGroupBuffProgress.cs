/*
 * Shows one synergy as a row and tells a lock apart from a plain shortage of pieces. FreshView
 * fills the row first, then derives IsLock from the record and the threshold, and the colours, the
 * lock image and the pips follow from it. A null record changes nothing, so the row keeps what it
 * last showed.
 */
namespace Vexmoor.Client;

/// <summary>A synergy's row: its name, its count against the next threshold, and its levels.</summary>
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIGroupBuffProgress", true)]
public sealed class UIGroupBuffProgress : SynergyView<UIGroupBuffProgress>
{
    public Text Text_Name = null!;
    public Image Image_Lock = null!;
    public SceneObject Fx_Select = null!;

    /// <summary>There are pieces enough, but a condition of the synergy holds it back.</summary>
    public bool IsLock { get; private set; }

    [Runtime]
    public bool IsSelect { get => Fx_Select.ActiveSelf; set => Fx_Select.SetActive(value); }

    public void FreshView(IdentityBattleData? record)
    {
        if (record == null)
        {
            return;
        }

        Fill(record);
        // With a threshold of 4, 4 pieces and EffectNum 0 give a lock; 3 pieces are merely too
        // few.
        IsLock = record.EffectNum == 0 && record.ActiveCount >= Threshold;
        Text_Name.Value = record.Res.LocalizedName;
        Text_Name.Color = Theme.Color(record.EffectNum > 0 ? "text.main" : "text.soft");
        Text_GrounpCount.Value =
            $"<color=#{(IsLock ? "FF0000" : "ffd200")}>{record.ActiveCount}</color><color=#C7C7C7>/{Threshold}</color>";
        Image_Lock.SceneObject.SetActive(IsLock);
        foreach (Image pip in ProgressActivePoints)
        {
            pip.Color = Theme.Color(IsLock ? "ember" : "lantern");
            // A lock lights every pip; otherwise each pip stays as it already was.
            pip.SceneObject.SetActive(IsLock || pip.SceneObject.ActiveSelf);
        }
    }

    public override void ClearView()
    {
        base.ClearView();
        // FreshView does not touch the selection, so without this it would outlast the record.
        IsSelect = false;
    }
}
