namespace Vexmoor.Client;

/// <summary>One side of a bubble: the body and what it can hold.</summary>
public sealed class BubbleItem
{
    public LayoutElement? Obj;
    public LayoutElement? ExpressionNode;
    public Transform? ObjectNode;
    public Text? Msgtext;
}

/// <summary>
/// The speech bubble of the whole client: a message, an emotion, or a row of words and pictures. Each chat bubble item has a template.
/// Its owner places, hides and destroys it.
/// </summary>
[NeedsRect]
public sealed class UIBubble : PrefabInstance
{
    private const int RoomLines = 3;
    private const float RoomTextWidth = 144;
    private const float RoomFontSize = 20;
    private const int NarrowLines = 2;
    private const float NarrowImage = 26;
    private const float NarrowStep = 0.95f;
    private const float LargeImage = 40;
    private const float SmallImage = 20;

    private static readonly Vector2 SmallBody = new(123, 49);
    private static readonly Vector2 LargeBody = new(196, 49);
    private static readonly Vector2 SmallExpression = new(76, 30);
    private static readonly Vector2 LargeExpression = new(190, 80);

    /// <summary>With the tail at the left, and mirrored.</summary>
    public BubbleItem[] bubbleItems = [];

    public enum ShowState
    {
        Left,
        Right,
    }

    public enum SizeType
    {
        Large,
        Smail,
    }

    public BubbleItem? CurItem { get; private set; }

    /// <summary>The bubble of that item, or the default one. It grows away from its parent's origin, where its tail points.</summary>
    public static UIBubble? CreateFor(uint bubbleId, Transform parent) =>
        GoodsData.GetGoodsData(bubbleId, ITEMTYPE.CHAT_BUBBLE) is { } item
            ? ChatMgr.GetBubble(item.ModelRes)?.Instantiate(parent).GetComponent<UIBubble>()
            : null;

    /// <summary>A picture for <see cref="InitObjcets"/>; none without a sprite.</summary>
    public static Image? CreatImage(Sprite? sprite)
    {
        if (sprite == null || ChatMgr.GetBubble("BubbleImage")?.Instantiate(null).GetComponent<Image>() is not { } image)
        {
            return null;
        }

        image.Sprite = sprite;
        LayoutElement size = image.GetComponent<LayoutElement>()!;
        size.PreferredWidth = size.PreferredHeight = sprite.Size.X > LargeImage || sprite.Size.Y > LargeImage ? LargeImage : SmallImage;
        return image;
    }

    /// <summary>Words for <see cref="InitObjcets"/>. Tags in them are obeyed.</summary>
    public static Text? CreatText(string text)
    {
        Text? words = ChatMgr.GetBubble("BubbleText")?.Instantiate(null).GetComponent<Text>();
        words?.Value = text;
        return words;
    }

    /// <summary>Shows the emotion, or the message when that id is 0. Tags in the message are not obeyed.</summary>
    public void Init(string? msg, int expressionId, ShowState state, SizeType sizeType, float bubbleScale, float expressionScale)
    {
        BubbleItem item = Choose(state, bubbleScale);
        SetLeastSize(item.Obj!, expressionId == 0 ? LargeBody : SmallBody);
        if (expressionId == 0)
        {
            item.Msgtext!.Value = msg ?? "";
            item.Msgtext.SceneObject.SetActive(true);
            return;
        }

        LayoutElement area = item.ExpressionNode!;
        SetLeastSize(area, sizeType == SizeType.Smail ? SmallExpression : LargeExpression);
        area.SceneObject.SetActive(true);
        if (GoodsData.GetGoodsData((uint)expressionId, ITEMTYPE.EMOTION) is { Type: ITEMTYPE.EMOTION } emotion)
        {
            ChatMgr.GetExpression(emotion.ModelRes)?.Instantiate(area.Transform).Transform.LocalScale = new Vector3(expressionScale);
        }
    }

    /// <summary>For the seats of a room: narrow, bold, and cut after three lines.</summary>
    public void Init2(string? msg, int expressionId, ShowState state, SizeType sizeType, float bubbleScale, float expressionScale)
    {
        Init(msg, expressionId, state, sizeType, bubbleScale, expressionScale);
        SetLeastSize(CurItem!.Obj!, SmallBody);
        Text words = CurItem.Msgtext!;
        words.Weight = FontWeight.Bold;
        words.FontSize = RoomFontSize;
        words.GetComponent<LayoutElement>()!.MaxWidth = RoomTextWidth;
        Cut(words, RoomTextWidth, RoomLines);
    }

    /// <summary>Shows pieces from <see cref="CreatText"/> and <see cref="CreatImage"/> in a row, and takes them over.</summary>
    public void InitObjcets(List<SceneObject?>? objects, ShowState state, SizeType sizeType)
    {
        if (objects == null)
        {
            return;
        }

        BubbleItem item = Choose(state, 1);
        SetLeastSize(item.Obj!, sizeType == SizeType.Smail ? SmallBody : LargeBody);
        item.ObjectNode!.SceneObject.SetActive(true);
        foreach (SceneObject? piece in objects)
        {
            if (piece == null)
            {
                Log.Error("Load Prefab Feil");
                continue;
            }

            Utility.ResetTransfrom(piece.Transform, item.ObjectNode);
            if (piece.GetComponent<Text>() is { } words)
            {
                words.Color = item.Msgtext!.Color;
                words.Value = IsDark(words.Color) ? words.Laid.PlainText : words.Value;
            }
        }

        Layout.RebuildNow(item.Obj!.Transform);
    }

    /// <summary>
    /// Scales the filled bubble, and makes it as low as a row of the players: two lines within that width. A message is cut for that, and
    /// a row of words and pictures scaled further.
    /// </summary>
    public void Narrow(float scale, float width)
    {
        LayoutElement body = CurItem!.Obj!, pieces = CurItem.ObjectNode!.GetComponent<LayoutElement>()!;
        foreach (Image picture in pieces.SceneObject.GetComponentsInChildren<Image>())
        {
            LayoutElement size = picture.GetComponent<LayoutElement>()!;
            size.PreferredWidth = size.PreferredHeight = MathF.Min(size.PreferredHeight, NarrowImage);
        }

        body.RectTransform.Pivot = Vector2.Zero;
        body.RectTransform.AnchoredPosition = Vector2.Zero;
        float padding = body.GetComponent<LayoutGroup>()!.Padding.Total.X;
        CurItem.Msgtext!.GetComponent<LayoutElement>()!.MaxWidth = width / scale - padding;
        Cut(CurItem.Msgtext, width / scale - padding, NarrowLines);
        pieces.MaxWidth = width / scale - padding;
        Layout.RebuildNow(body.Transform);
        while (pieces.SceneObject.ActiveSelf && pieces.RectTransform.Rect.Height > NarrowLines * NarrowImage)
        {
            scale *= NarrowStep;
            pieces.MaxWidth = width / scale - padding;
            Layout.RebuildNow(body.Transform);
        }

        body.Transform.LocalScale *= scale;
    }

    /// <summary>Places an object of the caller to the right of the body.</summary>
    public void SetObjectPosX(SceneObject obj, float offectX)
    {
        if (CurItem?.Obj?.RectTransform is not { } body)
        {
            return;
        }

        Layout.RebuildNow(body);
        RectTransform rect = obj.RectTransform;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 0.5f);
        rect.AnchoredPosition = new Vector2(rect.Rect.Width / 2 + body.Rect.Width + body.AnchoredPosition.X + offectX, 0);
    }

    public float CurBubbleHeight()
    {
        if (CurItem?.Obj is not { } body)
        {
            return CurBubbleMinHeight();
        }

        Layout.RebuildNow(body.Transform);
        return MathF.Max(body.RectTransform.Rect.Height, CurBubbleMinHeight());
    }

    public float CurBubbleMinHeight() => SmallBody.Y;

    public void Reset()
    {
        CurItem?.Msgtext!.SceneObject.SetActive(false);
        Empty(CurItem?.ObjectNode);
        Empty(CurItem?.ExpressionNode!.Transform);
    }

    // The colours of the qualities, which tags give to names, are made for a dark ground.
    private static bool IsDark(Color ink) => ink.R + ink.G + ink.B < 1.5f;

    // The dots may need the room of a word that would still fit.
    private static void Cut(Text words, float width, int mostLines)
    {
        string all = words.Value;
        Utility.GetTextHeight(all, words, width, width, out List<TextLine>? lines);
        for (int length = all.Length; lines?.Count > mostLines; length--)
        {
            length = Math.Min(length, lines[mostLines].FirstCharacter);
            words.Value = Utility.GetShortString(all, length) ?? "";
            Utility.GetTextHeight(words.Value, words, width, width, out lines);
        }
    }

    private static void Empty(Transform? node)
    {
        while (node is { ChildCount: > 0 })
        {
            node.GetChild(0).SceneObject.DestroyNow();
        }

        node?.SceneObject.SetActive(false);
    }

    private static void SetLeastSize(LayoutElement element, Vector2 size)
    {
        element.MinWidth = size.X;
        element.MinHeight = size.Y;
    }

    private BubbleItem Choose(ShowState state, float scale)
    {
        CurItem = bubbleItems[(int)state];
        Reset();
        foreach (BubbleItem item in bubbleItems)
        {
            item.Obj!.SceneObject.SetActive(item == CurItem);
        }

        CurItem.Obj!.Transform.LocalScale = new Vector3(state == ShowState.Right ? -scale : scale, scale, scale);
        return CurItem;
    }
}
