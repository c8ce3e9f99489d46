/*
 * Builds a tree of scene objects from markup in two phases. BuildObject and BuildUse walk the
 * markup and create objects and components, while Fill applies placement at once and queues the
 * other values in _settings. Build then runs that queue, followed by _completions, which fills
 * required parts that are still empty. A nested template goes through BuildTemplate with a scope
 * of its own but shares the queues and the stack of open templates. The queues are not cleared, so
 * a builder serves for one call of Build.
 */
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
    private readonly List<Action> _completions = [];
    /// <summary>
    /// The chain of templates being built, used to stop one that would contain itself.
    /// </summary>
    private readonly Stack<Template> _open = new();

    public SceneObject Build(Template template)
    {
        // A root that is itself a failed use gives null; an empty object takes its place so that
        // the caller still gets a tree.
        SceneObject root = BuildTemplate(template, parent: null, use: null, outer: null) ?? new SceneObject(new Transform(), "");
        if (template.Markup["name"] == null)
        {
            // "ui/menu:Main" becomes "Main"; without a separator the search gives -1 and the whole
            // name stays.
            root.Name = template.Name[(template.Name.LastIndexOfAny(['/', ':']) + 1)..];
        }

        // An action must not add to the list that is being walked, since that would break the
        // enumeration.
        foreach (Action setting in _settings.Concat(_completions))
        {
            setting();
        }

        return root;
    }

    private static bool IsMemberElement(MarkupElement element) => char.IsLower(element.Tag[0]);

    /// <summary>
    /// Has to be tested before IsMemberElement, which would take the lower-case "params" for a
    /// member.
    /// </summary>
    private static bool IsParameterList(MarkupElement element) => element.Tag == "params";

    private static bool Holds(MarkupElement element, TemplateScope scope)
    {
        if (element[Condition] is not { } condition)
        {
            return true;
        }

        // Split before the parameters are expanded, since a value may itself contain an equals sign.
        string[] sides = [""];
        // With size set to big, "{size}=big" gives two equal sides and holds. A condition without
        // an equals sign holds unless it is empty or "false". If expanding fails, the single empty
        // text remains and the element is left out.
        scope.Try(element.Line, () => sides = Array.ConvertAll(condition.Split('=', 2), scope.Expand));
        return sides is [var left, var right] ? left == right : sides is not ["" or "false"];
    }

    /// <summary>
    /// Keeps "when" from being read as a parameter or a member.
    /// </summary>
    private static MarkupElement WithoutCondition(MarkupElement element) =>
        element with { Attributes = Array.FindAll(element.Attributes, attribute => attribute.Name != Condition) };

    private SceneObject? BuildTemplate(Template template, Transform? parent, MarkupElement? use, TemplateScope? outer)
    {
        var scope = new TemplateScope(environment, template.Name);
        // The filter runs lazily, so the condition of a later list sees the parameters that
        // earlier lists have set.
        foreach (MarkupElement list in template.Markup.Children.Where(child => IsParameterList(child) && Holds(child, scope)))
        {
            foreach (MarkupAttribute parameter in WithoutCondition(list).Attributes)
            {
                // A default is expanded in the new scope and may use parameters set before it; a
                // value from the use is expanded in the scope of the file that wrote it.
                if (use?[parameter.Name] == null)
                {
                    scope.SetParameter(parameter, scope);
                }
                else
                {
                    scope.SetParameter(use.Attributes.First(given => given.Name == parameter.Name), outer!);
                }
            }
        }

        _open.Push(template);
        SceneObject? root = BuildObject(template.Markup, parent, scope);
        _open.Pop();
        // Set in time for the queued values, whose search for objects goes no higher than this
        // root.
        scope.Root = root;
        return root;
    }

    /// <summary>
    /// Ignores conditions, so a parameter from a list that does not apply is still not mistaken for
    /// a member of the root.
    /// </summary>
    private static IEnumerable<MarkupAttribute> ParametersOf(Template template) =>
        template.Markup.Children.Where(IsParameterList).SelectMany(list => list.Attributes);

    private SceneObject? BuildObject(MarkupElement element, Transform? parent, TemplateScope scope)
    {
        if (element.Tag == "Use")
        {
            return BuildUse(element, parent, scope);
        }

        // An unknown tag is reported and leaves main null, but the object and its children are
        // still made.
        Type? main = element.Tag is "Node" or "Rect" ? null : FindComponentType(element.Tag, element.Line, scope);
        // A Node is never a rectangle, even below one, whereas other tags follow a rectangular
        // parent.
        bool isRect = element.Tag != "Node"
            && (element.Tag == "Rect" || parent is RectTransform || NeedsRect(main) || Placement.PlacesRect(element, main));
        var created = new SceneObject(isRect ? new RectTransform() : new Transform(), element.Tag)
        {
            Layer = parent?.SceneObject.Layer ?? 0,
        };
        created.Transform.Link(parent);
        (created.Transform as RectTransform)?.Stretch();
        if (main != null)
        {
            // Has to come before Fill, because Placement.Takes looks at the components that are
            // present.
            AddComponent(created, main, element.Line, scope);
        }

        Fill(created, created.Transform, element, parameters: [], scope);
        return created;
    }

    private SceneObject? BuildUse(MarkupElement use, Transform? parent, TemplateScope scope)
    {
        Template? template = null;
        scope.Try(use.Line, () => template = (Template)scope.RequireAsset(scope.Expand(use["template"] ?? ""), typeof(Template)));
        if (template != null && _open.Contains(template))
        {
            scope.Report(use.Line, $"The template '{template.Name}' would contain itself.");
            return null;
        }

        if (template == null || BuildTemplate(template, parent, use, scope) is not { } root)
        {
            return null;
        }

        Transform holder = root.Transform;
        // The use says where its children go, or else the default of a parameter called "into". An
        // empty text or a path that is not found leaves them at the root.
        if ((use["into"] ?? ParametersOf(template).FirstOrDefault(parameter => parameter.Name == "into").Value) is { Length: > 0 } into)
        {
            scope.Try(use.Line, () => holder = TemplateScope.RequireDescendant(root, into).Transform);
        }

        // Takes the scope of the use, where its attributes were written. These values are queued
        // after the template's own and therefore override them.
        Fill(root, holder, use, ["template", "into", .. ParametersOf(template).Select(parameter => parameter.Name)], scope);
        return root;
    }

    private void Fill(SceneObject target, Transform holder, MarkupElement element, string[] parameters, TemplateScope scope)
    {
        if (!string.IsNullOrWhiteSpace(element.Text))
        {
            scope.Report(element.Line, $"<{element.Tag}> cannot hold a text. Write it as an attribute, such as value=\"…\".");
        }

        MarkupAttribute[] attributes = Array.FindAll(element.Attributes, attribute => !parameters.Contains(attribute.Name));
        // Comes before the children are built, so they take over a layer set here.
        Placement.Apply(target, attributes, scope);
        var values = new MemberReader(scope, target);
        foreach (MarkupAttribute attribute in attributes.Where(attribute => !Placement.Takes(target, attribute.Name)))
        {
            _settings.Add(() => values.SetOnObject(attribute, parameters));
        }

        foreach (MarkupElement child in element.Children.Where(child => !IsParameterList(child) && Holds(child, scope))
            .Select(WithoutCondition))
        {
            if (IsMemberElement(child))
            {
                _settings.Add(() => values.SetOnObject(child));
            }
            else if (child.Tag.StartsWith(ComponentPrefix, StringComparison.Ordinal))
            {
                AddFurtherComponent(target, child, values, scope);
            }
            else
            {
                BuildObject(child, holder, scope);
            }
        }
    }

    private void AddFurtherComponent(SceneObject target, MarkupElement element, MemberReader values, TemplateScope scope)
    {
        if (FindComponentType(element.Tag[ComponentPrefix.Length..], element.Line, scope) is not { } type)
        {
            return;
        }

        // The transform was chosen before this element was read, and is not exchanged afterwards.
        if (NeedsRect(type) && target.Transform is not RectTransform)
        {
            scope.Report(element.Line, $"{type.Name} needs a rectangle. Make its object a <Rect>.");
            return;
        }

        Component component = AddComponent(target, type, element.Line, scope);
        // Goes straight to this component, even if an earlier one has a member of the same name.
        _settings.Add(() => values.SetAll(component, element));
    }

    private Component AddComponent(SceneObject target, Type type, int line, TemplateScope scope)
    {
        Component component = target.AddComponent(type);
        // Queued ahead of the component's own values, so the markup has the last word over what
        // OnAuthored sets.
        _settings.Add(() => Guarded.Call(component.OnAuthored));
        _completions.Add(() => new MemberReader(scope, target).FillRequiredParts(component, line));
        return component;
    }

    private static bool NeedsRect(Type? component) => component?.IsDefined(typeof(NeedsRectAttribute), inherit: true) == true;

    /// <summary>
    /// Also refuses a class without a public parameterless constructor. Null lets the caller go on
    /// without the component.
    /// </summary>
    private static Type? FindComponentType(string name, int line, TemplateScope scope)
    {
        if (ContentTypes.Find(name, typeof(Component)) is { } type && type.GetConstructor(Type.EmptyTypes) != null)
        {
            return type;
        }

        scope.Report(line, Spelling.Unknown("component", name, ["Node", "Rect", "Use", .. ContentTypes.NamesOf(typeof(Component))]));
        return null;
    }
}
