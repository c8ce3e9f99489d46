/*
 * Either prints the exhibits with their states, or opens a window on one of them and runs until
 * the application ends. The exhibit and state are looked up before the application starts, so a
 * wrong name is reported without a window. From then on GalleryBar decides what is open.
 */
using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Opens the window in which scenes and templates are browsed.</summary>
public sealed class GalleryCommand : ICommand
{
    public string Name => "gallery";

    public string Summary => "Opens a window on every scene and template. Page Up and Page Down turn the pages, Home hides the bar.";

    public string Operands => "[scene or template key]";

    public IReadOnlyList<Option> Options =>
    [
        new("state", "The state to begin with.", "name"),
        new("list", "Print the scenes with their states, and the templates."),
    ];

    public int Run(Arguments arguments)
    {
        if (arguments.Has("list"))
        {
            Table.Print(Exhibit.Scenes.Concat(Exhibit.Templates)
                .Select(exhibit => new[] { exhibit.Name, string.Join(' ', exhibit.States) }));
            return 0;
        }

        var first = Exhibit.Find(arguments.Operands is [string name, ..] ? name : "widgets");
        string? state = first.FindState(arguments.Text("state"));
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(Title: "Vexmoor gallery"));
        var bar = GalleryBar.Create();
        bar.Show(first, state);
        // One frame ahead of the main loop, so that the time to the first picture can be measured.
        FrameLoop.Step();
        Console.WriteLine($"First picture after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s.");
        Application.Run();
        // Destroying the bar closes the exhibit it shows, which must happen while the application
        // still exists.
        bar.SceneObject.DestroyNow();
        return 0;
    }
}
