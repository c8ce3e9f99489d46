namespace Vexmoor.Client;

/// <summary>The signs of a card's races and professions: on a shop card, in the piece tip, and beside a piece.</summary>
[NeedsRect]
public sealed class UIChessmanTotemElement : Component
{
    /// <summary>The hidden plate of one sign; its first child is the picture.</summary>
    public Image Sign = null!;

    private ViewList<Image>? _signs;

    public ChessmanCardData? Data { get; private set; }

    public Dictionary<IdentityRes, SceneObject> IdentityToObjDict { get; } = [];

    /// <summary>A sign that can be touched explains its synergy while it is held.</summary>
    public void FreshView(ChessmanCardData data, bool isCanClick)
    {
        if (data == Data)
        {
            return;
        }

        ClearView();
        Data = data;
        _signs ??= new ViewList<Image>(Sign);
        _signs.Show<IdentityRes>([.. data.Res.Races, .. data.Res.Professions], (sign, identity) =>
        {
            sign.Transform.GetChild(0).GetComponent<Image>()!.Sprite = UIBattleHelper.GetTotemIcon(identity.ResId);
            sign.RaycastTarget = isCanClick;
            IdentityToObjDict[identity] = sign.SceneObject;
            if (isCanClick)
            {
                UIBattleHelper.ShowTipWhilePressed(sign.SceneObject, BubbleTipType.Totem, () => identity);
            }
        });
    }

    public void ClearView()
    {
        foreach (SceneObject sign in IdentityToObjDict.Values)
        {
            InputListenerManager.UnInputRegister(sign);
        }

        IdentityToObjDict.Clear();
        _signs?.Show(0);
        Data = null;
    }
}
