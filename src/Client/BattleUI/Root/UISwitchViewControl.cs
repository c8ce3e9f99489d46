/*
 * Keeps the registered views by their scene object, and a list of those shown in the order of
 * opening. OpenView first closes what conflicts with the new view and then runs its open callback;
 * CloseView runs the close callback and brings default views back where an area is left empty.
 * Callbacks may open and close further views, so both methods draw on a budget of calls that
 * LateUpdate refills each frame. Panels must register after the instance exists, or they are
 * ignored.
 */
namespace Vexmoor.Client;

/// <summary>Decides which of the panels that share a screen area are shown. Their own callbacks show and hide them.</summary>
public sealed class UISwitchViewControl : MonoSingleton<UISwitchViewControl>, ILateUpdate
{
    /// <summary>
    /// Opening one view can use several calls, as each view it closes takes one. The 51st call in a
    /// frame is reported and does nothing, which ends callbacks that keep calling each other.
    /// </summary>
    private const int CallsPerFrame = 50;

    /// <summary>
    /// CloseWhere goes through these areas in this order, and a view whose group is not listed is
    /// not closed by it.
    /// </summary>
    private static readonly string[] Groups =
    [
        BattleSwitchConfig.RightBottomTipArea, BattleSwitchConfig.RightTipArea, BattleSwitchConfig.LeftTipArea,
        BattleSwitchConfig.CenterArea,
    ];

    /// <summary>
    /// Ordered, so that default views of an area come back in the order of their registration.
    /// </summary>
    private readonly OrderedDictionary<SceneObject, SwitchViewData> _views = [];

    // Of all groups, in the order in which they were shown.
    private readonly List<SwitchViewData> _shown = [];
    private int _callsLeft = CallsPerFrame;

    /// <summary>
    /// Registering an object again replaces its data; the old entry is dropped first so that it
    /// does not linger among the shown views.
    /// </summary>
    public static void Register(SwitchViewData data)
    {
        if (!HasInstance)
        {
            return;
        }

        Unregister(data.Obj);
        Instance._views[data.Obj] = data;
        if (data.IsDefault)
        {
            // A default view counts as shown from the start, and its open callback is not run.
            Instance._shown.Add(data);
        }
    }

    /// <summary>
    /// Forgets the view without running its close callback.
    /// </summary>
    public static void Unregister(SceneObject obj)
    {
        if (HasInstance && Instance._views.Remove(obj, out SwitchViewData? data))
        {
            Instance._shown.Remove(data);
        }
    }

    /// <summary>A shown view is opened again only with a parameter. With <paramref name="isOverly"/> nothing else closes.</summary>
    public void OpenView(SceneObject obj, object? param = null, bool isOverly = false)
    {
        if (!_views.TryGetValue(obj, out SwitchViewData? view))
        {
            Log.Error("当前注册内容不存在:" + obj.Name);
            return;
        }

        if (!TakeCall() || (param == null && _shown.Contains(view)))
        {
            return;
        }

        if (!isOverly)
        {
            // Full-screen views go first, whatever their area, and the default views they covered
            // return. The second pass then clears room for the new view and restores no defaults,
            // since the new view takes their place. A shown view reopened with a parameter may
            // itself be closed here before it is shown again.
            CloseWhere(other => other.IsFullScreen, isOpenDefault: true);
            CloseWhere(
                other => view.IsFullScreen ? !other.StaysBesideFullScreen : !view.IsOverly && other.GroupId == view.GroupId,
                isOpenDefault: false);
        }

        Show(view, param);
        if (view.IsFullScreen)
        {
            // Brings back only defaults that may stay beside a full-screen view, as the new view
            // is already in the list.
            ShowDefaults(Groups);
        }
    }

    public void CloseView(SceneObject obj, bool isOpenDefault = true)
    {
        if (!_views.TryGetValue(obj, out SwitchViewData? view) || !TakeCall() || !_shown.Contains(view))
        {
            return;
        }

        // A destroyed object gets no callback, but its entry is still removed below.
        if (obj.IsAlive)
        {
            Guarded.Call(view.CloseCallback);
        }

        _shown.Remove(view);
        // A full-screen view has covered all areas, so all are refilled; another view's area is
        // refilled only once it is empty. The closed view is left out, or a default view would
        // reopen at once.
        if (isOpenDefault && (view.IsFullScreen || !CheckIsExitActiveView(view.GroupId)))
        {
            ShowDefaults(view.IsFullScreen ? Groups : [view.GroupId], except: view);
        }
    }

    /// <summary>Closes the view that was opened last; false when only default views are shown.</summary>
    public bool CloseLatest()
    {
        SwitchViewData? latest = _shown.FindLast(static view => !view.IsDefault);
        if (latest != null)
        {
            CloseView(latest.Obj);
        }

        return latest != null;
    }

    /// <summary>Leaves only the default views.</summary>
    public void CloseAllActiveView() => CloseWhere(static view => !view.IsDefault, isOpenDefault: true);

    public bool CheckIsExitActiveView(string groupId)
    {
        foreach (SwitchViewData view in _shown)
        {
            if (view.GroupId == groupId)
            {
                return true;
            }
        }

        return false;
    }

    public bool CheckIsExitActiveView(SwitchViewData? viewData) => viewData != null && _shown.Contains(viewData);

    public void LateUpdate() => _callsLeft = CallsPerFrame;

    public override void Uninitialize()
    {
        _views.Clear();
        _shown.Clear();
    }

    private bool TakeCall()
    {
        if (_callsLeft <= 0)
        {
            LogHandler.AddException("UISwitchViewControl error! loop call!", "");
            return false;
        }

        _callsLeft--;
        return true;
    }

    private void Show(SwitchViewData view, object? param)
    {
        if (view.Obj.IsAlive)
        {
            Guarded.Call(view.OpenCallback, param);
        }

        // A view reopened while shown keeps its place in the order, and is not listed twice.
        if (!_shown.Contains(view))
        {
            _shown.Add(view);
        }
    }

    private void ShowDefaults(ReadOnlySpan<string> groups, SwitchViewData? except = null)
    {
        bool isCovered = _shown.Exists(static view => view.IsFullScreen);
        foreach (string group in groups)
        {
            // Works on a copy, because the open callbacks may register or unregister views and so
            // change the dictionary.
            foreach (SwitchViewData view in _views.Values.ToArray())
            {
                if (view.IsDefault && view.GroupId == group && view != except && !_shown.Contains(view)
                    && (!isCovered || view.StaysBesideFullScreen))
                {
                    Show(view, null);
                }
            }
        }
    }

    private void CloseWhere(Predicate<SwitchViewData> closes, bool isOpenDefault)
    {
        foreach (string group in Groups)
        {
            // A snapshot, since CloseView changes the list; walking it backwards closes the newest
            // first. CloseView skips a view that a callback has closed meanwhile.
            List<SwitchViewData> views = _shown.FindAll(view => view.GroupId == group && closes(view));
            for (int i = views.Count - 1; i >= 0; i--)
            {
                CloseView(views[i].Obj, isOpenDefault);
            }
        }
    }
}
