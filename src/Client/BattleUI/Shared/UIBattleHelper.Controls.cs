namespace Vexmoor.Client;

// Controls that explain themselves, and pooled cells of the board's screens.
public static partial class UIBattleHelper
{
    /// <summary>The watched player is the local one, or a teammate who is away.</summary>
    public static bool MayOperate => BattleStuff.LockPlayer is { IsCanPresenter: true };

    /// <summary>Lets a button act at a click and explain itself at a long press, until it is unregistered from the input.</summary>
    public static void ExplainWhileHeld(SceneObject button, Action click, string titleKey, params string[] lineKeys) =>
        ExplainWhileHeld(button, click, button, titleKey, lineKeys);

    /// <summary>The same with a tip that stands above another object than the button.</summary>
    public static void ExplainWhileHeld(SceneObject button, Action click, SceneObject above, string titleKey, params string[] lineKeys)
    {
        void Explain()
        {
            var tip = new TextBubbleTipData(Localization.GetText(titleKey), [.. lineKeys.Select(key => Localization.GetText(key))]);
            UIBubbleTips.Instance.OpenBubbleTip(BubbleTipType.Text, new BubbleTipViewData(above, tip));
        }

        InputListenerManager.RegisterInputEvent(button, new InputCallback
        {
            ClickCallBack = click,
            LongPressCallBack = Explain,
            CancelCallBack = static _ => UIBubbleTips.CloseIfOpen(BubbleTipType.Text),
        });
    }

    public static void ShowTipWhilePressed(SceneObject control, BubbleTipType type, Func<object?> data) =>
        InputListenerManager.RegisterInputEvent(control, new InputCallback
        {
            PressCallBack = () => UIBubbleTips.Instance.OpenBubbleTip(type, new BubbleTipViewData(control, data())),
            CancelCallBack = _ => UIBubbleTips.CloseIfOpen(type),
        });

    /// <summary>A handler for the result of a command.</summary>
    public static Action<CommandExecResult> SoundOnSuccess(string sound) => result =>
    {
        if (result == CommandExecResult.Success)
        {
            UISounds.Play(sound);
        }
    };

    public static UIBattleHeroCardElement? CreatHeroCard(Transform? parent = null)
    {
        var card = UIBattleHeroCardElement.Create(parent, usePool: true);
        card?.ClearView();
        return card;
    }

    public static UIEquipElement? CreatEquipElement(EquipSource? source, Transform? parent = null)
    {
        var cell = UIEquipElement.Create(parent, usePool: true);
        cell?.ClearView();
        cell?.FreshView(source);
        return cell;
    }

    public static EquipGuideData CreatEquipGuideData(EquipSource source, ChessmanCardData card) =>
        new(EquipGuideData.GuideType.Compose, card, source);

    public static EquipGuideData CreatEquipGuideData(EquipGuideData.GuideType type, ChessmanCardData card) => new(type, card);

    public static UIChessmanTotemElement? GetChessmanTotemElement() =>
        TakeCell<UIChessmanTotemElement>("UI/Prefabs/Battle/Common/Prefabs/UIChessmanTotemElement");

    public static UIChessmanStarUpElement? GetChessmanStarElement(Transform? parent = null) =>
        UIChessmanStarUpElement.Create(parent, usePool: true);
}
