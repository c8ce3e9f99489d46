/*
 * Shows one emote as a button and reports its id to the callback given with it.
 */
namespace Vexmoor.Client;

/// <summary>An emote in the chat window's picker.</summary>
[NeedsRect]
public sealed class ChatExpShowItem : Component
{
    private uint _expressionId;
    private Action<uint>? _action;
    private SceneObject? _emote;

    public void Init(uint expressionId, Action<uint> action)
    {
        _expressionId = expressionId;
        _action = action;
        // Init can run again on the same cell, and without this the former emote would stay
        // beneath the new one.
        _emote?.DestroyNow();
        _emote = ChatMgr.GetExpression(GoodsData.GetGoodsData(expressionId, ITEMTYPE.EMOTION)?.ModelRes)?.Instantiate(Transform);
        _emote?.RectTransform.Stretch();
    }

    public void OnClick() => _action?.Invoke(_expressionId);
}
