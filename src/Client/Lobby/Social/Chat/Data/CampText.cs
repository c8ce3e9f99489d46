using System.Globalization;
using System.Text.RegularExpressions;

namespace Vexmoor.Client;

/// <summary>The numbers are written into the text.</summary>
public enum CampMsgType
{
    None = 1,
    Text = 2,
    Sprite = 4,
    Localization = 8,
}

/// <summary>One piece of a notice for the camp: words in the sender's language, or the name of a sprite.</summary>
public readonly record struct BattleChatCampInfo(CampMsgType MsgType, string Content);

/// <summary>A notice for the camp as it travels in a chat line: <c>&lt;Info&gt;2;I need: |4;hero_12|</c>.</summary>
public static partial class CampText
{
    private const string Marker = "<Info>";
    private const string Star = "chat_1001";
    private const int MaxParts = 8;

    public static bool IsCampInfo(string text) => text.StartsWith(Marker, StringComparison.Ordinal);

    /// <summary>The words, then the piece's picture, its name and its stars.</summary>
    public static List<BattleChatCampInfo> AboutPiece(string words, ChessmanCardRes card) =>
    [
        new(CampMsgType.Text, words),
        new(CampMsgType.Sprite, "hero_" + card.CardResId),
        new(CampMsgType.Text, UIBattleHelper.GetChessmanNameByQualityHexColor(card.Quality, card.Name)),
        .. Enumerable.Repeat(new BattleChatCampInfo(CampMsgType.Sprite, Star), (int)card.CardLvl),
    ];

    /// <summary>The words, then the item's picture and its name.</summary>
    public static List<BattleChatCampInfo> AboutEquipment(string words, EquipmentData item) =>
        [new(CampMsgType.Text, words), new(CampMsgType.Sprite, "equip_" + item.ResId), new(CampMsgType.Text, item.Res.LocalizedName)];

    public static string Build(IEnumerable<BattleChatCampInfo> parts) =>
        Marker + string.Concat(parts.Select(part => $"{(int)part.MsgType};{part.Content.Replace(';', ',').Replace('|', '/')}|"));

    /// <summary>
    /// The words and pictures, cut to what a bubble holds. None for another text, and for one that names a picture which is not a
    /// piece, an item or a star.
    /// </summary>
    public static List<BattleChatCampInfo>? Parse(string text)
    {
        if (!IsCampInfo(text))
        {
            return null;
        }

        List<BattleChatCampInfo> parts = [];
        int room = ChatText.MaxLength;
        foreach (string item in text.Replace(Marker, "").Split('|').Take(MaxParts))
        {
            if (item.Split(';') is not [var kind, var content, ..])
            {
                continue;
            }

            if (!int.TryParse(kind, CultureInfo.InvariantCulture, out int number))
            {
                Log.Warning("Parse Fail----" + ChatText.Clean(kind));
            }
            else if (number == (int)CampMsgType.Text && room > 0)
            {
                parts.Add(new(CampMsgType.Text, CleanWords(content, ref room)));
            }
            else if (number == (int)CampMsgType.Sprite)
            {
                if (!SpriteName().IsMatch(content) || UIAtlasManager.Instance.FindSprite(content) == null)
                {
                    Log.Warning("GetSpriteName===" + ChatText.Clean(content));
                    return null;
                }

                parts.Add(new(CampMsgType.Sprite, content));
            }
        }

        return parts;
    }

    /// <summary>The parts as objects for <see cref="UIBubble.InitObjcets"/>, which takes them over.</summary>
    public static List<SceneObject?>? CreateObjects(string text) => Parse(text)?.ConvertAll(static part => part.MsgType == CampMsgType.Text
        ? UIBubble.CreatText(part.Content)?.SceneObject
        : UIBubble.CreatImage(UIAtlasManager.Instance.FindSprite(part.Content))?.SceneObject);

    // One colour around the whole piece is the only tag that is kept.
    private static string CleanWords(string content, ref int room)
    {
        Match coloured = Coloured().Match(content);
        string words = ChatText.Clean(coloured.Success ? coloured.Groups[2].Value : content, room);
        room -= words.Length;
        return coloured.Success ? $"<color=#{coloured.Groups[1].Value}>{words}</color>" : words;
    }

    [GeneratedRegex(@"^<color=#([0-9a-fA-F]{6}(?:[0-9a-fA-F]{2})?)>([^<]*)</color>\z")]
    private static partial Regex Coloured();

    [GeneratedRegex(@"^(hero|equip|chat)_[0-9]+\z")]
    private static partial Regex SpriteName();
}
