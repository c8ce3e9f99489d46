/*
 * Creates and hides one element for each registered tip type when it initializes, then opens and
 * closes these by type. OpenBubbleTip reuses the shared element, so a second call replaces the
 * first tip. CreatBubbleTip takes a further element from the pool or builds one, and
 * ClearSingleBubbleTip gives it back.
 */
namespace Vexmoor.Client;

/// <summary>The layer of all bubble tips: one shared element of each type, and copies where several must stand at once.</summary>
/// <remarks>It comes back on its next use after it was destroyed, so never keep its instance.</remarks>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Battle/Tips/UIBubbleTips", true)]
public sealed class UIBubbleTips : UIMenu<UIBubbleTips>
{
    public SceneObject Mask = null!;
    public RectTransform Content = null!;
    public UIGameObjectPool Pool = null!;

    /// <summary>
    /// Filled in OnInitialize. For a type without an entry, OpenBubbleTip does nothing and
    /// CreatBubbleTip returns null.
    /// </summary>
    private readonly Dictionary<BubbleTipType, UIBubbleTipElement> _shared = [];
    /// <summary>
    /// The copies not yet returned to the pool; one that was only closed is still listed.
    /// </summary>
    private readonly List<UIBubbleTipElement> _copies = [];

    /// <summary>Closes the shared tip of that type, without creating the layer for it.</summary>
    public static void CloseIfOpen(BubbleTipType tp) => Existing?.CloseBubbleTip(tp);

    public void OpenBubbleTip(BubbleTipType tp, BubbleTipViewData viewData)
    {
        if (!_shared.TryGetValue(tp, out UIBubbleTipElement? tip))
        {
            return;
        }

        if (tip.ViewData != null)
        {
            // Lets the old tip run its OnClose and drop its touch handlers before FreshView
            // registers them again. No closing sound is played here.
            tip.CloseView();
        }

        UISounds.Play("Sound/UI:tipsopen");
        tip.FreshView(viewData);
    }

    public void CloseBubbleTip(BubbleTipType tp) => CloseBubbleTip(_shared.GetValueOrDefault(tp));

    public void CloseBubbleTip(UIBubbleTipElement? tipElement)
    {
        // A tip that is already closed has no ViewData, so closing it twice plays the sound once.
        if (tipElement?.ViewData == null)
        {
            return;
        }

        UISounds.Play("Sound/UI:tipsclose");
        tipElement.CloseView();
    }

    /// <summary>Shows a further tip of that type, silently.</summary>
    public UIBubbleTipElement? CreatBubbleTip(BubbleTipType tp, BubbleTipViewData viewData)
    {
        if (!_shared.TryGetValue(tp, out UIBubbleTipElement? shared))
        {
            return null;
        }

        // The pool is keyed by tip type, which is also the key used in ClearSingleBubbleTip; the
        // two must agree. When it yields nothing, the shared element's class tells what to build.
        UIBubbleTipElement copy = Pool.Alloc((uint)tp)?.GetComponent<UIBubbleTipElement>() ?? CreateElement(shared.GetType())!;
        FreshRect(copy.SceneObject);
        _copies.Add(copy);
        copy.FreshView(viewData);
        return copy;
    }

    public void ClearSingleBubbleTip(UIBubbleTipElement element)
    {
        element.CloseView();
        // Only a listed copy goes to the pool. A shared element passed here is just closed, and
        // stays ready for OpenBubbleTip.
        if (_copies.Remove(element))
        {
            Pool.Recycle((uint)element.CurType, element.SceneObject);
        }
    }

    public void ClearCreatBubbleTip(BubbleTipType tp)
    {
        // Runs backwards because each clearing removes an entry: taking out index 2 leaves 0 and 1
        // where they were.
        for (int i = _copies.Count - 1; i >= 0; i--)
        {
            if (_copies[i].CurType == tp)
            {
                ClearSingleBubbleTip(_copies[i]);
            }
        }
    }

    public bool CheckAcitve(BubbleTipType tp) => _shared.GetValueOrDefault(tp)?.ViewData != null;

    public T? GetBubbleView<T>(BubbleTipType tp)
        where T : UIBubbleTipElement => _shared.GetValueOrDefault(tp) as T;

    public void SetMaskActive(bool active) => Mask.SetActive(active);

    public void FreshRect(SceneObject obj)
    {
        Utility.ResetTransfrom(obj.Transform, Content);
        obj.RectTransform.Stretch();
    }

    protected override void OnInitialize()
    {
        foreach (Type type in TypeFactory.GetTypes(typeof(BubbleTipsUIAttribute)))
        {
            // Classes without a BubbleTipAttribute, such as the abstract base, answer None and get
            // no element. If two classes name the same type, the later one takes the entry.
            if (BubbleTipAttribute.Get(type) != BubbleTipType.None && CreateElement(type) is { } tip)
            {
                _shared[tip.CurType] = tip;
            }
        }
    }

    private UIBubbleTipElement? CreateElement(Type type)
    {
        if (UIBattleHelper.CreateView(type, Content) is not UIBubbleTipElement tip)
        {
            return null;
        }

        // Must be set before the element is used, since both _shared and the pool go by it.
        tip.CurType = BubbleTipAttribute.Get(type);
        FreshRect(tip.SceneObject);
        // Stays hidden until FreshView has filled it and switches it on.
        tip.SceneObject.SetActive(false);
        return tip;
    }
}
