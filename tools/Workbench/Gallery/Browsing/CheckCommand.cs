/*
 * Runs GalleryCheck over the chosen exhibits and turns what it finds into console lines and an
 * exit code. Each exhibit goes through its states, and each state through both languages. One
 * scratch home and one application serve the whole run, while every state is opened and closed on
 * its own.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Looks for faults in every state of one gallery scene, or of all.</summary>
public sealed class CheckCommand : ICommand
{
    public string Name => "check";

    public string Summary => "Opens scenes in every state, both languages and three sizes, and prints a line for each fault.";

    public string Operands => "[scene, or the beginning of several with *]";

    public IReadOnlyList<Option> Options => [new("times", "Also print how long each scene took.")];

    public string Details =>
        """
        Faults are: a logged error, such as a missing text key, sprite or link; a text that is cut, overflows or has a character
        that no font has; a control that is off screen or covered, or that has no sound, keyboard or look under the mouse;
        a window without a motion. A line begins with the words that make './dev shot' draw it.
        Only a text with richText="false", which is for what players wrote, may be cut. A fault gives exit code 1.
        Of a scene that says it is slow to check, all states are opened only when it is named.
        """;

    public int Run(Arguments arguments)
    {
        // Without an operand only scenes are checked; a template is reached by its key.
        Exhibit[] exhibits = arguments.Operands is [var name] ? Exhibit.FindSeveral(name) : Exhibit.Scenes;
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        // Made after the application, which it needs, and so disposed before it.
        using var check = new GalleryCheck();
        int faults = 0;
        foreach (Exhibit exhibit in exhibits)
        {
            var watch = Stopwatch.StartNew();
            // A scene without states yields a single null, so it is still opened once, and counts
            // as one state below.
            string?[] states = [.. arguments.Operands is [] ? GalleryCheck.UsualStates(exhibit) : exhibit.States.DefaultIfEmpty()];
            // The query is lazy: the lines of one state and language are printed before the next
            // is opened.
            foreach (string fault in states
                .SelectMany(state => GalleryCheck.Languages.SelectMany(language => check.Faults(exhibit, state, language))))
            {
                Console.WriteLine(fault);
                faults++;
            }

            if (arguments.Has("times"))
            {
                Console.WriteLine($"{exhibit.Name}: {watch.ElapsedMilliseconds} ms for {states.Length} states");
            }
        }

        Console.WriteLine($"Scenes: {exhibits.Length}. Faults: {faults}.");
        return faults == 0 ? 0 : 1;
    }
}
