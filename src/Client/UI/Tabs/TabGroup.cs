namespace Vexmoor.Client;

/// <summary>
/// The tabs at and below its object, numbered in the order of the tree. A click is only reported: the screen decides whether to
/// choose that tab, and sets <see cref="CurIndex"/>.
/// </summary>
[NeedsRect]
public abstract class TabGroup<TTab> : Component
    where TTab : TabFace
{
    /// <summary>Chosen when the tabs are collected while none is.</summary>
    public int DefaultIndex = -1;

    private TTab[]? _btns;
    private int _curTabIdx = -1;

    public Signal<int> TabClickEvent { get; } = new();

    /// <summary>-1 for none. Setting it raises no event.</summary>
    [Runtime]
    public int CurIndex
    {
        get => _curTabIdx;
        set
        {
            if (_curTabIdx == value)
            {
                return;
            }

            _curTabIdx = value;
            RefreshTab();
        }
    }

    public TTab[] Btns
    {
        get
        {
            Init();
            return _btns!;
        }
    }

    /// <summary>Collects the tabs, once. What code had added to the clicks of their buttons is removed.</summary>
    public void Init()
    {
        if (_btns != null)
        {
            return;
        }

        _btns = [.. SceneObject.GetComponentsInChildren<TTab>(includeInactive: true)];
        foreach ((int index, TTab tab) in _btns.Index())
        {
            tab.Button?.OnClick.RemoveAll();
            tab.Button?.OnClick.Add(() => OnClickBtn(index));
        }

        _curTabIdx = _curTabIdx < 0 ? DefaultIndex : _curTabIdx;
        RefreshTab();
    }

    /// <summary>After tabs were added or removed. The chosen index stays.</summary>
    public void ReInit()
    {
        _btns = null;
        Init();
    }

    public virtual void RefreshTab()
    {
        for (int i = 0; i < _btns?.Length; i++)
        {
            _btns[i].Active = i == _curTabIdx;
        }
    }

    /// <summary>If the tab was chosen, its neighbour is chosen without an event, even a hidden one.</summary>
    public void Hide(int idx)
    {
        if (idx < 0 || idx >= Btns.Length)
        {
            return;
        }

        Btns[idx].SceneObject.SetActive(false);
        if (idx == _curTabIdx)
        {
            CurIndex = idx < Btns.Length - 1 ? idx + 1 : Math.Max(0, idx - 1);
        }
    }

    public void Show(int idx) => Btns.ElementAtOrDefault(idx)?.SceneObject.SetActive(true);

    public void OnClickBtn(int idx) => TabClickEvent.Raise(idx);

    /// <summary>None until the tabs are collected.</summary>
    public TTab? GetTabButton(int idx) => _btns?.ElementAtOrDefault(idx);

    protected override void OnCreate() => Init();
}
