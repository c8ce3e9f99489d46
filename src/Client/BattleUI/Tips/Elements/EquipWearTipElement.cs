namespace Vexmoor.Client;

/// <summary>Says that equipment can be dropped on a piece.</summary>
[BubbleTip(BubbleTipType.EquipWear)]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/EquipWearTipElement", true)]
public sealed class EquipWearTipElement : UIBubbleTipElement;
