namespace Vexmoor.Engine;

/// <summary>
/// Makes the objects of a template. All objects and components exist before the first value is set, so a reference may point
/// forward. The form is described in content/templates/README.md.
/// </summary>
internal sealed class TemplateBuilder(TemplateEnvironment environment)
{
    private const string ComponentPrefix = "With.";
    private const string Condition = "when";

    private readonly List<Action> _settings = [];
    private readonly Stack<Template> _open = new();

    public SceneObject Build(Template template)
    {
        SceneObject root = BuildTemplate(template, parent: null, use: null, outer: null) ?? new SceneObject(new Transform(), "");
        if (template.Markup["name"] == null)
            root.Name = template.Name[(template.Name.LastIndexOfAny(['/', ':']) + 1)..];

        foreach (Action setting in _settings)
            setting();
        return root;
    }

    private static bool IsMemberElement(MarkupElement element) => char.IsLower(element.Tag[0]);

    private static bool IsParameterList(MarkupElement element) => element.Tag == "params";

    private static bool Holds(MarkupElement element, TemplateScope scope) => scope.Expand(element[Condition] ?? "true").Split('=') switch
    {
        [var left, var right] => left == right,
        var value => value is not ["" or "false"],
    };

    private static MarkupElement WithoutCondition(MarkupElement element) =>
        element with { Attributes = Array.FindAll(element.Attributes, attribute => attribute.Name != Condition) };

    private SceneObject? BuildTemplate(Template template, Transform? parent, MarkupElement? use, TemplateScope? outer)
    {
        var scope = new TemplateScope(environment, template.Name);
        foreach (MarkupElement list in template.Markup.Children.Where(child => IsParameterList(child) && Holds(child, scope)))
        {
            foreach (MarkupAttribute parameter in WithoutCondition(list).Attributes)
                scope.Parameters[parameter.Name] = use?[parameter.Name] is { } given ? outer!.Expand(given) : scope.Expand(parameter.Value);
        }

        _open.Push(template);
        SceneObject? root = BuildObject(template.Markup, parent, scope);
        _open.Pop();
        scope.Root = root;
        return root;
    }

    private static IEnumerable<MarkupAttribute> ParametersOf(Template template) =>
        template.Markup.Children.Where(IsParameterList).SelectMany(list => list.Attributes);

    private SceneObject? BuildObject(MarkupElement element, Transform? parent, TemplateScope scope)
    {
        if (element.Tag == "Use")
            return BuildUse(element, parent, scope);

        Type? main = element.Tag is "Node" or "Rect" ? null : FindComponentType(element.Tag, element.Line, scope);
        bool isRect = element.Tag != "Node"
            && (element.Tag == "Rect" || parent is RectTransform || NeedsRect(main) || Placement.PlacesRect(element));
        var created = new SceneObject(isRect ? new RectTransform() : new Transform(), element.Tag) { Layer = parent?.SceneObject.Layer ?? 0 };
        created.Transform.Link(parent);
        (created.Transform as RectTransform)?.Stretch();
        Placement.Apply(created, element.Attributes, scope);
        if (main != null)
            AddComponent(created, main);

        Fill(created, created.Transform, element, element.Attributes, scope);
        return created;
    }

    private SceneObject? BuildUse(MarkupElement use, Transform? parent, TemplateScope scope)
    {
        string key = scope.Expand(use["template"] ?? "");
        Template? template = null;
        scope.Try(use.Line, () => template = (Template)scope.RequireAsset(key, typeof(Template)));
        if (template != null && _open.Contains(template))
        {
            scope.Report(use.Line, $"The template '{key}' would contain itself.");
            return null;
        }

        if (template == null || BuildTemplate(template, parent, use, scope) is not { } root)
            return null;

        HashSet<string> taken = ["template", "into", .. ParametersOf(template).Select(parameter => parameter.Name)];
        MarkupAttribute[] overrides = [.. use.Attributes.Where(attribute => !taken.Contains(attribute.Name))];
        Placement.Apply(root, overrides, scope);

        Transform holder = root.Transform;
        if ((use["into"] ?? ParametersOf(template).FirstOrDefault(parameter => parameter.Name == "into").Value) is { Length: > 0 } into)
            scope.Try(use.Line, () => holder = TemplateScope.RequireDescendant(root, into).Transform);
        Fill(root, holder, use, overrides, scope);
        return root;
    }

    private void Fill(SceneObject target, Transform holder, MarkupElement element, MarkupAttribute[] attributes, TemplateScope scope)
    {
        var values = new MemberReader(scope, target);
        foreach (MarkupAttribute attribute in attributes.Where(attribute => !Placement.Knows(attribute.Name)))
            _settings.Add(() => values.SetOnObject(attribute));

        foreach (MarkupElement child in element.Children.Where(child => !IsParameterList(child) && Holds(child, scope)).Select(WithoutCondition))
        {
            if (IsMemberElement(child))
                _settings.Add(() => values.SetOnObject(child));
            else if (child.Tag.StartsWith(ComponentPrefix, StringComparison.Ordinal))
                AddFurtherComponent(target, child, values, scope);
            else
                BuildObject(child, holder, scope);
        }
    }

    private void AddFurtherComponent(SceneObject target, MarkupElement element, MemberReader values, TemplateScope scope)
    {
        if (FindComponentType(element.Tag[ComponentPrefix.Length..], element.Line, scope) is not { } type)
            return;

        if (NeedsRect(type) && target.Transform is not RectTransform)
        {
            scope.Report(element.Line, $"{type.Name} needs a rectangle. Make its object a <Rect>.");
            return;
        }

        Component component = AddComponent(target, type);
        _settings.Add(() => values.SetAll(component, element));
    }

    private Component AddComponent(SceneObject target, Type type)
    {
        Component component = target.AddComponent(type);
        _settings.Add(() => Guarded.Call(component.OnAuthored));
        return component;
    }

    private static bool NeedsRect(Type? component) => component?.IsDefined(typeof(NeedsRectAttribute), inherit: true) == true;

    private static Type? FindComponentType(string name, int line, TemplateScope scope)
    {
        if (ContentTypes.Find(name, typeof(Component)) is { } type && type.GetConstructor(Type.EmptyTypes) != null)
            return type;

        scope.Report(line, Spelling.Unknown("component", name, ["Node", "Rect", "Use", .. ContentTypes.NamesOf(typeof(Component))]));
        return null;
    }
}
