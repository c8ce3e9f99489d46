/*
 * Turns the text and child elements of markup into values and stores them in components and plain
 * objects. SetOnObject first picks the component that owns the name, whereas SetAll is given the
 * owner; both lead to Set, which looks up the Member and calls Read for its type. Read calls
 * itself for list items and nested objects, and asks the scope for assets and references. Faults
 * are thrown and caught by scope.Try around a single attribute or element, so the remaining ones
 * are still set. FillRequiredParts has to run after the other values, as it fills what is still
 * null.
 */
using System.Collections;
using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>Sets members from attributes and child elements. <paramref name="home"/> is where references start looking.</summary>
internal sealed class MemberReader(TemplateScope scope, SceneObject? home)
{
    private SceneObject Home => home ?? throw new FormatException("Objects can only be named inside a template.");

    /// <summary>"member" goes to the first component that has it, "Child.member" to one of the object of that name below.</summary>
    /// <param name="parameters">What else the attribute might have been meant to be.</param>
    public void SetOnObject(MarkupAttribute attribute, IEnumerable<string> parameters) => scope.Try(attribute.Line, () =>
    {
        // "Panel.Label.text" is cut at its last dot: the path becomes "Panel/Label" and the member
        // "text".
        int dot = attribute.Name.LastIndexOf('.');
        SceneObject target = dot < 0 ? Home : TemplateScope.RequireDescendant(Home, attribute.Name[..dot].Replace('.', '/'));
        attribute = attribute with { Name = attribute.Name[(dot + 1)..] };
        if (Placement.Takes(target, attribute.Name))
        {
            Placement.Apply(target, [attribute], scope);
        }
        else
        {
            Set(OwnerOf(target, attribute.Name, parameters), attribute);
        }
    });

    public void SetOnObject(MarkupElement member) => scope.Try(member.Line, () => Set(OwnerOf(Home, member.Tag), member));

    public object SetAll(object owner, MarkupElement element)
    {
        // Attributes go first, so a child element that names the same member overwrites the
        // attribute.
        foreach (MarkupAttribute attribute in element.Attributes)
        {
            scope.Try(attribute.Line, () => Set(owner, attribute));
        }

        foreach (MarkupElement member in element.Children)
        {
            scope.Try(member.Line, () => Set(owner, member));
        }

        return owner;
    }

    /// <summary>A required field that the template has left empty gets the nearest object of its own name.</summary>
    public void FillRequiredParts(Component owner, int line)
    {
        foreach (Member member in Member.Of(owner.GetType()))
        {
            if (member.IsRequiredPart && member.Get(owner) == null)
            {
                scope.Try(line, () => member.Set(owner, ReadRequiredPart(owner, member)));
            }
        }
    }

    public object? Read(Type type, string text)
    {
        // For an int?, "" gives null and "5" is read as an int.
        if (Nullable.GetUnderlyingType(type) is { } plain)
        {
            return text == "" ? null : Read(plain, text);
        }

        if (ItemTypeOf(type) is { } itemType)
        {
            // "a, b,,c" gives three items, and an empty text gives an empty list, not null.
            string[] items = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            return MakeList(type, itemType, items.Select(item => Read(itemType, item)));
        }

        if (type == typeof(Texture))
        {
            return Read(typeof(Texture2D), text);
        }

        if (type.IsAssignableTo(typeof(IStoredAsset)))
        {
            return text == "" ? null : ReadAsset(type, text);
        }

        if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type.IsInterface)
        {
            return text == "" ? null : ReadReference(type, text);
        }

        return ValueParser.Parse(type, text);
    }

    /// <summary>
    /// The first component with such a member wins, in the order of target.Components.
    /// </summary>
    public static Component OwnerOf(SceneObject target, string name, params IEnumerable<string> otherNames)
    {
        Component[] components = [.. target.Components];
        return Array.Find(components, component => Member.Find(component.GetType(), name) != null)
            ?? throw new FormatException(Spelling.Unknown(
                "field", name, [.. otherNames, .. Placement.Names, .. components.SelectMany(component => NamesOf(component.GetType()))]));
    }

    private static IEnumerable<string> NamesOf(Type type) => Member.Of(type).Select(member => member.AttributeName);

    private static Member Require(object owner, string name) =>
        Member.Find(owner.GetType(), name) ?? throw new FormatException(Spelling.Unknown("field", name, NamesOf(owner.GetType())));

    /// <summary>
    /// List&lt;T&gt; gives T and an array its element type; null tells the callers that the type is
    /// no list.
    /// </summary>
    private static Type? ItemTypeOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : type.GetElementType();

    private static IList MakeList(Type type, Type itemType, IEnumerable<object?> items)
    {
        object?[] all = [.. items];
        // The array gets the real item type, because neither an int[] field nor the constructor of
        // List<int> accepts an object[].
        var array = Array.CreateInstance(itemType, all.Length);
        all.CopyTo(array, 0);
        // The brackets keep the array a single constructor argument; a bare string[] would itself
        // pass as the object[] of arguments.
        return type.IsArray ? array : (IList)Activator.CreateInstance(type, [array])!;
    }

    private void Set(object owner, MarkupAttribute attribute)
    {
        Member member = Require(owner, attribute.Name);
        string text = scope.Expand(attribute.Value);
        if (member.IsSignal)
        {
            // The text is bound to the signal that the owner already holds, so nothing is
            // assigned. An owner that is no component has no object of its own, and Home stands
            // in.
            CallReader.Bind((SignalBase)member.Get(owner)!, text, (owner as Component)?.SceneObject ?? Home, this);
            return;
        }

        member.Set(owner, Read(member.Type, text));
        // The check follows the assignment, so an unknown name is reported but stays set. A null
        // from KnownNames turns the check off.
        if (text != "" && member.Info.GetCustomAttribute<NamesAttribute>() is { Kind: var kind }
            && scope.Environment.KnownNames(kind) is { } known && !known.Contains(text))
        {
            throw new FormatException(Spelling.Unknown(kind, text, known));
        }
    }

    private void Set(object owner, MarkupElement element)
    {
        Member member = Require(owner, element.Tag);
        if (element.Text != "")
        {
            // Text takes the route of an attribute, so signals and checked names work the same in
            // both spellings.
            Set(owner, new MarkupAttribute(element.Tag, element.Text, element.Line));
        }
        else
        {
            // The present value goes along so that members the element leaves out keep what they
            // have. For a struct, Get returns a boxed copy: SetAll changes the box, and this call
            // writes it back.
            member.Set(owner, Read(member.Type, element, member.Get(owner)));
        }
    }

    private object? Read(Type type, MarkupElement element, object? present = null)
    {
        if (element.Text != "")
        {
            return Read(type, scope.Expand(element.Text));
        }

        if (ItemTypeOf(type) is { } itemType)
        {
            // Items are read without a present value, so the list is built anew and not merged
            // with the old one.
            return MakeList(type, itemType, element.Children.Select(item => Read(itemType, item)));
        }

        if (type == typeof(AnimationCurve))
        {
            return new AnimationCurve((Keyframe[])Read(typeof(Keyframe[]), element)!);
        }

        if (type == typeof(Gradient))
        {
            return new Gradient((GradientKey[])Read(typeof(GradientKey[]), element)!);
        }

        if (type == typeof(string))
        {
            return "";
        }

        // A member of an abstract type holds one element that names the class; in a list the items do so themselves.
        if (type.IsAbstract && char.IsLower(element.Tag[0]) && element.Children is [var only])
        {
            return Read(type, only);
        }

        // An upper-case tag names the class to make, which must fit the type asked for; a
        // lower-case tag is a member's name and leaves the type as declared.
        if (char.IsUpper(element.Tag[0]))
        {
            type = ContentTypes.Find(element.Tag, type)
                ?? throw new FormatException(Spelling.Unknown("class", element.Tag, ContentTypes.NamesOf(type)));
        }

        // Value types pass without a constructor, because Activator can make them from nothing.
        if (type.IsAssignableTo(typeof(EngineObject)) || (!type.IsValueType && type.GetConstructor(Type.EmptyTypes) == null))
        {
            throw new FormatException($"A {type.Name} cannot be made here. Name one that exists.");
        }

        return SetAll(present ?? Activator.CreateInstance(type)!, element);
    }

    /// <summary>
    /// Catches the fault here and returns the placeholder, so the member is still set; an exception
    /// that reached Try would skip the assignment.
    /// </summary>
    private Asset? ReadAsset(Type type, string name)
    {
        try
        {
            return scope.RequireAsset(name, type);
        }
        catch (FormatException missing)
        {
            scope.ReportValue(missing.Message);
            return AssetKind.Of(type)?.Placeholder;
        }
    }

    private EngineObject ReadRequiredPart(Component owner, Member member)
    {
        try
        {
            // A field called Label is looked up as "#Label", just as if the template had written
            // that.
            return ReadReference(member.Type, "#" + member.Name);
        }
        catch (FormatException missing)
        {
            throw new FormatException(
                $"{owner.GetType().Name} needs a {member.Type.Name} named '{member.Name}', or {member.AttributeName}=\"#…\". "
                + missing.Message);
        }
    }

    private EngineObject ReadReference(Type type, string text)
    {
        if (!text.StartsWith('#'))
        {
            throw new FormatException($"A reference is written '#{text}'.");
        }

        // "#" alone leaves an empty path, which RequireObject answers with Home itself; "#.."
        // gives its parent, unless Home is the root of the template.
        SceneObject target = scope.RequireObject(Home, text[1..]);
        return type == typeof(SceneObject)
            ? target
            : target.GetComponent(type) ?? throw new FormatException($"'{target.Name}' has no {type.Name}.");
    }
}
