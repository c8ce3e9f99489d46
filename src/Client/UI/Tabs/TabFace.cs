namespace Vexmoor.Client;

/// <summary>What tabs and sub-tabs share: being chosen or not, and showing it. They start as not chosen.</summary>
[NeedsRect]
public abstract class TabFace : Component
{
    protected static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Shown only while the tab is chosen.</summary>
    public SceneObject?[] ActiveNodes = [];

    public SceneObject?[] DeactiveNodes = [];
    public Text? Label;
    public Color ActiveTxtColor = Color.White;
    public Color DeactiveTxtColor = Grey;
    public Color ActiveTxtOutlineColor = Color.White;
    public Color DeactiveTxtOutlineColor = Grey;

    [Runtime]
    public bool Active
    {
        get;
        set
        {
            if (field == value)
            {
                return;
            }

            field = value;
            Refresh();
            OnStateChanged();
        }
    }

    /// <summary>None for a tab that cannot be clicked.</summary>
    internal virtual Button? Button => GetComponent<Button>();

    public virtual void Refresh()
    {
        ActiveNodes.SetActive(Active);
        DeactiveNodes.SetActive(!Active);
        Paint(Label);
    }

    protected void Paint(Text? label)
    {
        label?.Color = Active ? ActiveTxtColor : DeactiveTxtColor;
        UIUtility.SetOutlineColor(label, Active ? ActiveTxtOutlineColor : DeactiveTxtOutlineColor);
    }

    protected virtual void OnStateChanged()
    {
    }

    protected override void OnCreate() => Refresh();
}
