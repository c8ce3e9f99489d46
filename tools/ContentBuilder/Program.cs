namespace Vexmoor.ContentBuilder;

/// <summary>Turns the readable sources of content/ into what the game loads.</summary>
public static class Program
{
    public static int Main(string[] args)
    {
        if (args is not [string source, string output] || !Directory.Exists(source))
        {
            Console.Error.WriteLine("Name the folder of the sources and the folder to build into, as './build content' does.");
            return 2;
        }

        IEnumerable<IContentStep> steps = typeof(Program).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IContentStep)))
            .Select(type => (IContentStep)Activator.CreateInstance(type)!);
        return new Pipeline(source, output, Console.Out).Run(steps) ? 0 : 1;
    }
}
