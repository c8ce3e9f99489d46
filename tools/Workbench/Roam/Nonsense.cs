namespace Vexmoor.Workbench;

/// <summary>What a walk types, in the escapes of the command "write". The game's own fonts have every character.</summary>
internal static class Nonsense
{
    private static readonly string[] Texts =
    [
        "", " ", "0", "-1", "7", "1990", "99999999999999999999", "1e9", "13800138000", "a@b.example",
        "Bob", "Cleo", "V10000001", "LANTERN", "Roamer", "Wanda",
        "<b>bold", "</color><size=300>big", "<color=#ff0000>", "{", "{name} %s", @"\u0022'; DROP TABLE x; --", @"..\\../x", "a|b,c;d:e",
        @"two\nlines\tand a tab", @"\u200B\u202E", @"e\u0301\u0301\u0301", @"\uD83C\uDD30\uD83C\uDD31", "Привет", "你好，世界",
        new('W', 14), new('W', 300), new('龙', 7), new('龙', 120), string.Concat(Enumerable.Repeat("so many words ", 30)),
    ];

    public static string Any(Dice dice) => dice.OneOf(Texts);
}
