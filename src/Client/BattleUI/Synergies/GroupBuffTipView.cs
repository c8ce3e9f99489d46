namespace Vexmoor.Client;

/// <summary>Explains the synergy that is chosen in the match's synergy panel. It takes the place of the players' list.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/GroupBuffTipView", true)]
public sealed class GroupBuffTipView : PrefabSingleton<GroupBuffTipView>
{
    public UIGroupBuffTipView Content = null!;

    /// <summary>The row that it was opened for.</summary>
    public UIGroupBuffProgress? BuffView { get; private set; }

    public override void Initialize() => UISwitchViewControl.Register(new SwitchViewData
    {
        GroupId = BattleSwitchConfig.LeftTipArea,
        Obj = SceneObject,
        OpenCallback = FreshView,
        CloseCallback = CloseView,
    });

    public override void Uninitialize() => UISwitchViewControl.Unregister(SceneObject);

    public void FreshView(object? row)
    {
        BuffView = row as UIGroupBuffProgress;
        if (BuffView?.Data is { } record)
        {
            Content.FreshView(record);
        }
    }

    public void CloseView() => Content.CloseView();
}
