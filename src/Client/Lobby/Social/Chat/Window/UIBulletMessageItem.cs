/*
 * Moves a line leftwards at constant speed and hands it back through a callback, so that the
 * screen can use it again.
 */
namespace Vexmoor.Client;

/// <summary>One line that flies across the hall, until all of it has passed the end.</summary>
[NeedsRect]
public sealed class UIBulletMessageItem : Component, IUpdate
{
    public Text txtSender = null!;
    public Text txtMsg = null!;

    /// <summary>Seconds from the start to the end.</summary>
    public float Duration = 5;

    private float _speed;
    private float _targetX;
    private Action<UIBulletMessageItem>? _ended;

    public void SetShow(ChatMsgData line, Vector3 start, float endX, Action<UIBulletMessageItem> ended)
    {
        SceneObject.SetActive(true);
        txtSender.Value = ChatText.Sender(line.UserName);
        txtMsg.Value = line.IsExpression ? Localization.GetText("Chat_ExpressionTips") : line.Msg;
        // The width must fit the new text before _targetX is worked out from it.
        Layout.RebuildNow(Transform);
        Transform.LocalPosition = start;
        _speed = (start.X - endX) / Duration;
        _targetX = endX - RectTransform.Rect.Width;
        _ended = ended;
    }

    public void Update()
    {
        Transform.LocalPosition -= new Vector3(_speed * Time.Delta, 0, 0);
        if (Transform.LocalPosition.X <= _targetX)
        {
            // Hidden before it is handed back, since the next SetShow switches it on again.
            SceneObject.SetActive(false);
            _ended?.Invoke(this);
        }
    }
}
