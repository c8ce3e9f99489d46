/*
 * Shows one item in a grid cell with its amount and marks. State, IsSelected and IsNew have no
 * fields behind them: they read and switch the mark objects themselves, so the scene holds the
 * truth. Show leaves the marks alone, while ShowEmpty resets them all.
 */
namespace Vexmoor.Client;

public enum CellState
{
    Normal,
    Claimed,
    Locked,
}

/// <summary>The run-time side of "Widgets/Items/Cell".</summary>
public sealed class CellView : Component
{
    public Image Ground = null!;
    public Image Picture = null!;
    public Text Amount = null!;
    public SceneObject Veil = null!;
    public SceneObject ClaimedMark = null!;
    public SceneObject LockedMark = null!;
    public SceneObject NewMark = null!;
    public SceneObject Selected = null!;

    [Runtime]
    public CellState State
    {
        // If both marks are on, Claimed wins. The setter turns on one at most.
        get => ClaimedMark.ActiveSelf ? CellState.Claimed : LockedMark.ActiveSelf ? CellState.Locked : CellState.Normal;
        set
        {
            Veil.SetActive(value != CellState.Normal);
            ClaimedMark.SetActive(value == CellState.Claimed);
            LockedMark.SetActive(value == CellState.Locked);
        }
    }

    [Runtime]
    public bool IsSelected { get => Selected.ActiveSelf; set => Selected.SetActive(value); }

    [Runtime]
    public bool IsNew { get => NewMark.ActiveSelf; set => NewMark.SetActive(value); }

    /// <summary><paramref name="quality"/> is 0 to 4. An amount below 2 is not written.</summary>
    public void Show(Sprite? picture, int quality, long amount = 1)
    {
        Ground.Sprite = QualityLook.Cell(quality);
        Picture.Sprite = picture;
        // An amount of 1 leaves the text empty, 2 gives "2" and 250,000 gives "250k".
        Amount.Value = amount > 1 ? NumberText.Of(amount) : "";
    }

    /// <summary>A free place.</summary>
    public void ShowEmpty()
    {
        // Show sets the ground of quality 0, so the empty sprite must be loaded after it.
        Show(null, 0);
        Ground.Sprite = Assets.Load<Sprite>("cell-empty");
        State = CellState.Normal;
        IsSelected = false;
        IsNew = false;
    }
}
