/*
 * Draws every choice from one seeded generator, so the same seed repeats a result only if the
 * calls come in the same order.
 */
namespace Vexmoor.Workbench;

internal sealed class Dice(int seed)
{
    private readonly Random _random = new(seed);

    public bool OneIn(int count) => _random.Next(count) == 0;

    public int Below(int limit) => _random.Next(limit);

    public T OneOf<T>(params IReadOnlyList<T> choices) => choices[_random.Next(choices.Count)];

    public T Weighted<T>(IReadOnlyList<(T Choice, double Weight)> choices)
    {
        // With weights 1, 0.5 and 0.5 and a draw of 0.6, left falls from 1.2 to 0.2 and then below
        // zero, which picks the second.
        double left = _random.NextDouble() * choices.Sum(choice => choice.Weight);
        foreach ((T choice, double weight) in choices)
        {
            left -= weight;
            if (left < 0)
            {
                return choice;
            }
        }

        return choices[^1].Choice;
    }
}
