using System.Text;

namespace Vexmoor.Core;

/// <summary>Forbidden words, one a line, found exactly as they are written.</summary>
public sealed class WordList(string lines)
{
    private readonly ILookup<char, string> _byInitial =
        lines.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries).ToLookup(word => word[0]);

    /// <summary>Of the words in the text, the first listed of those whose initial comes earliest in it.</summary>
    public string? FindFirst(string text) => text.Distinct().SelectMany(initial => _byInitial[initial]).FirstOrDefault(text.Contains);

    public string Mask(string text, char mask)
    {
        for (int i = 0; i < text.Length; i++)
        {
            if (_byInitial[text[i]].Where(text.Contains).MaxBy(word => word.Length) is not { } word)
            {
                continue;
            }

            // The word may stand further on, and must then not hide another one that begins here.
            bool beginsHere = text.AsSpan(i).StartsWith(word);
            string masked = text.Replace(word, new string(mask, word.Length));
            i += beginsHere || masked == text ? word.Length - 1 : -1;
            text = masked;
        }

        return text;
    }

    public string Cut(string text)
    {
        var kept = new StringBuilder();
        for (int i = 0; i < text.Length;)
        {
            string? found = _byInitial[text[i]].Where(word => text.AsSpan(i).StartsWith(word)).MaxBy(word => word.Length);
            if (found == null)
            {
                kept.Append(text[i]);
            }

            i += found?.Length ?? 1;
        }

        return kept.ToString();
    }
}
