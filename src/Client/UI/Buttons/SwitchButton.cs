namespace Vexmoor.Client;

/// <summary>Steps to the next of several states with each click. Each state has a button, and only that one is shown.</summary>
public sealed class SwitchButton : Component
{
    public Button[] Btns = [];

    /// <summary>Also for a change that code makes.</summary>
    public event Action<int>? StateChangeCallback;

    [Runtime]
    public int CurState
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
            Guarded.Call(StateChangeCallback, value);
        }
    }

    public void Refresh()
    {
        for (int i = 0; i < Btns.Length; i++)
        {
            Btns[i].SceneObject.SetActive(i == CurState);
        }
    }

    public void OnClick() => CurState = (CurState + 1) % Math.Max(1, Btns.Length);

    protected override void OnCreate()
    {
        foreach (Button button in Btns)
        {
            button.OnClick.Add(OnClick);
        }

        Refresh();
    }

    protected override void OnDestroy()
    {
        foreach (Button button in Btns)
        {
            button.OnClick.Remove(OnClick);
        }
    }
}
