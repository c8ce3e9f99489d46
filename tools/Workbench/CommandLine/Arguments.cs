/*
 * Sorts the words of a command line into operands and options once, in the constructor, and
 * answers questions about them afterwards. Words without two dashes are operands in their order;
 * the others must match a known option exactly. All bad input ends in a UsageException, some of it
 * only when a command asks for an operand or a number.
 */
namespace Vexmoor.Workbench;

/// <summary>The words after a command's name, checked against its options.</summary>
public sealed class Arguments
{
    private readonly Dictionary<string, string> _values = [];
    private readonly List<string> _operands = [];

    public Arguments(string[] words, IReadOnlyList<Option> options)
    {
        for (int i = 0; i < words.Length; i++)
        {
            string word = words[i];
            if (!word.StartsWith("--", StringComparison.Ordinal))
            {
                _operands.Add(word);
                continue;
            }

            Option option = options.FirstOrDefault(option => option.Name == word[2..])
                ?? throw new UsageException(Spelling.Unknown("option", word, options.Select(option => "--" + option.Name)));
            // The index moves on only for an option that takes a value, whatever the next word
            // looks like.
            if (option.Value != "" && ++i == words.Length)
            {
                throw new UsageException($"{word} needs a value: {word} {option.Value}");
            }

            // A switch stores its own word, so Has finds it. If an option is repeated, the last
            // value wins.
            _values[option.Name] = words[i];
        }
    }

    public IReadOnlyList<string> Operands => _operands;

    public string Operand(int index, string what) =>
        index < _operands.Count ? _operands[index] : throw new UsageException($"Name {what}. --help says more.");

    public bool Has(string option) => _values.ContainsKey(option);

    public string? Text(string option) => _values.GetValueOrDefault(option);

    public int Number(string option, int fallback, int min = 0, int max = int.MaxValue)
    {
        // The fallback isn't checked against the range. A number too large for an int fails to
        // parse and is refused like any other wrong text.
        if (Text(option) is not { } text)
        {
            return fallback;
        }

        return int.TryParse(text, out int number) && number >= min && number <= max
            ? number
            : throw new UsageException($"--{option} takes a whole number from {min} to {max}, not '{text}'.");
    }
}
