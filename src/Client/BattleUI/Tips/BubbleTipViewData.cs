namespace Vexmoor.Client;

public enum BubbleTipType
{
    None,
    Text,
    CommandMessage,
    Equip,
    EquipWear,
    EquipCompose,
    EquipGuide,
    TextWindow,
    Skill,
    Totem,
    EquipGuideCompose,
    Chessman,
}

/// <summary>The side of its target on which a tip stands; <see cref="Base"/> is below.</summary>
public enum AdaptionDir
{
    None,
    Top,
    Left,
    Right,
    Base,
}

/// <summary>What a bubble tip shows, and what it points at.</summary>
public sealed class BubbleTipViewData(
    SceneObject? target, object? data, bool isSetClickClose = false, AdaptionDir overrideDir = AdaptionDir.None)
    {
    public BubbleTipViewData(object? data)
        : this(null, data)
        {
    }

    public BubbleTipViewData(bool isUIModel, SceneObject? target, object? data)
        : this(target, data) => IsUIModel = isUIModel;

    public enum OrderType
    {
        Scene = -1000,
        UI = 0,
        Top = 1010,
    }

    public SceneObject? Target { get; set; } = target;

    public object? Data { get; set; } = data;

    /// <summary>The target is drawn by the UI camera although it is no rectangle.</summary>
    public bool IsUIModel { get; set; }

    public bool IsFollow { get; set; }

    /// <summary>A touch outside the tip closes it.</summary>
    public bool IsSetClickClose { get; set; } = isSetClickClose;

    public Vector3 OffsetPos { get; set; }

    public OrderType OverrideOrder { get; set; } = OrderType.Top;

    /// <summary>In place of the element's own side.</summary>
    public AdaptionDir OverrideDir { get; set; } = overrideDir;

    /// <summary>In units of the UI, from the screen's middle, which is also the answer without a target.</summary>
    public Vector2 FindTargetPos() => Target.IfAlive()?.Transform switch
    {
        null => Vector2.Zero,
        RectTransform rect => rect.Middle.XY,
        var node => IsUIModel || !BattleCamera.HasInstance ? node.Position.XY : UIBattleEffectRoot.FromScene(node.Position).XY,
    };
}
