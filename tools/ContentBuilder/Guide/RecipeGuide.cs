using System.Globalization;
using System.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>Tells what can stand in the recipes of effects and of models, from the classes that they are read into.</summary>
internal static class RecipeGuide
{
    private const string Shape = "model-shape";

    public static IEnumerable<GuidePage> Read() =>
    [
        Tell("effect", FormatGuide.Records, new EffectFields()),
        Tell("figure", FormatGuide.Records, new FigureFields()),
        Tell("figure-part", FormatGuide.Parts, new FigurePartFields()),
        Tell("layer", FormatGuide.Parts, new LayerFields()),
        Tell("kit-of-layers", FormatGuide.Parts, new LayerKitFields()),
        Tell("kit-of-shapes", FormatGuide.Parts, new ShapeKitFields()),
        new(Shape, FormatGuide.Parts, CodeComments.Of(typeof(ShapeFields)),
            FieldsOf(new BallFields(), field => field.DeclaringType!.IsAbstract)),
        .. from kind in ShapeEmitter.Readers
           let sample = kind.Value(default)
           select new GuidePage(
               kind.Key, Shape, CodeComments.Of(sample.GetType()), FieldsOf(sample, field => field.DeclaringType == sample.GetType())),
    ];

    private static GuidePage Tell(string name, string group, object sample) =>
        new(name, group, CodeComments.Of(sample.GetType()), FieldsOf(sample, _ => true));

    private static GuideField[] FieldsOf(object sample, Func<PropertyInfo, bool> belongs) =>
    [
        .. from field in RecipeFields.Of(sample.GetType())
           where belongs(field.Value)
           select new GuideField(
               field.Key, RecipeFields.FormOf(field.Value), Written(field.Value.GetValue(sample)), CodeComments.Of(field.Value)),
    ];

    private static string Written(object? value) => value switch
    {
        bool flag => flag ? "true" : "false",
        float or int or string => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        Vector2 pair => Listed(pair.X, pair.Y),
        Vector3 triple => Listed(triple.X, triple.Y, triple.Z),
        Spread spread => Listed(spread.Least, spread.Most),
        LifeKeys keys when keys.At(0) == keys.At(1) => Written(keys.At(0)),
        _ => "",
    };

    private static string Listed(params float[] numbers) => Array.TrueForAll(numbers, number => number == numbers[0])
        ? Written(numbers[0])
        : $"[{string.Join(", ", numbers.Select(number => Written(number)))}]";
}
