using System.Collections;

namespace Vexmoor.Client;

/// <summary>The sub-tabs of one tab. They unfold while that is chosen.</summary>
public sealed class TabButtonChildGroup : TabGroup<TabButtonChildItem>
{
    public TabButton? Tab;

    /// <summary>Grows and shrinks as the tab opens and closes.</summary>
    public RectTransform? Parent;

    /// <summary>The size of <see cref="Parent"/> while the tab is closed.</summary>
    public Vector2 ParentDefSize;

    /// <summary>Zero stands for the closed width and the list's own height.</summary>
    public Vector2 OpenSize;

    public float ContentHeight => Parent == null || Tab == null ? 0 : Tab.Active ? OpenSize.Y : ParentDefSize.Y;

    private Vector2 OwnSize => ParentDefSize with { Y = RectTransform.Rect.Height };

    public override void RefreshTab()
    {
        if (Parent != null && Tab != null)
        {
            Unfold(Parent, Tab.Active);
        }

        base.RefreshTab();
    }

    protected override void OnCreate()
    {
        Tab?.StateChgDlg += RefreshTab;
        base.OnCreate();
    }

    protected override void OnDestroy() => Tab?.StateChgDlg -= RefreshTab;

    private void Unfold(RectTransform parent, bool isOpen)
    {
        parent.SizeDelta = !isOpen ? ParentDefSize : OpenSize == Vector2.Zero ? OwnSize : OpenSize;
        SceneObject.SetActive(isOpen);
        if (OpenSize == Vector2.Zero && SceneObject.ActiveInHierarchy)
        {
            StartRoutine(FollowLayout(parent));
        }
    }

    private IEnumerator FollowLayout(RectTransform parent)
    {
        yield return Wait.EndOfFrame;
        parent.SizeDelta = OwnSize;
    }
}
