/*
 * Binds a track to a live object by turning its path and field name into a getter and a setter
 * that work on Vector4. Find walks to the scene object, tries the built-in names in OfObject, and
 * otherwise looks for a component member through OfComponent. Both ways end in Of, which wraps
 * typed delegates with Numbers<T>, so reflection is spent on binding and not on each sample.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>The field that a track moves, read and written as up to four numbers without boxing.</summary>
internal sealed record TrackTarget(EngineObject Owner, Func<Vector4> Get, Action<Vector4> Set)
{
    public static TrackTarget? Find(SceneObject root, Track track, out string? fault)
    {
        try
        {
            fault = null;
            SceneObject target = track.Path == "" ? root : TemplateScope.RequireDescendant(root, track.Path);
            // The built-in names win over component members of the same name, since OfComponent
            // runs only when OfObject gives null.
            return OfObject(target, track.Field) ?? OfComponent(MemberReader.OwnerOf(target, track.Field), track.Field);
        }
        catch (FormatException exception)
        {
            // Only a FormatException becomes a fault text, including the one OfComponent throws
            // for an unsupported type; other exceptions reach the caller.
            fault = exception.Message;
            return null;
        }
    }

    private static TrackTarget? OfObject(SceneObject target, string field)
    {
        Transform own = target.Transform;
        var rect = own as RectTransform;
        Vector3 Position() => rect?.AnchoredPosition3D ?? own.LocalPosition;
        void Move(Vector3 position)
        {
            if (rect != null)
            {
                rect.AnchoredPosition3D = position;
            }
            else
            {
                own.LocalPosition = position;
            }
        }

        return field switch
        {
            "active" => Of(target, () => target.ActiveSelf, target.SetActive),
            "position" => Of(target, Position, Move),
            "x" => Of(target, () => Position().X, x => Move(Position() with { X = x })),
            "y" => Of(target, () => Position().Y, y => Move(Position() with { Y = y })),
            "rotation" => Of(target, () => Signed(own.LocalEulerAngles), angles => own.LocalEulerAngles = angles),
            "scale" => Of(target, () => own.LocalScale, scale => own.LocalScale = scale),
            "size" when rect != null => Of(target, () => rect.Size, size => rect.Size = size),
            _ => null,
        };
    }

    /// <summary>
    /// Brings each angle near zero by taking off whole turns: 350 gives 350 - 360 * 1 = -10, while
    /// 90 stays 90. Interpolation towards a small angle then doesn't go the long way round.
    /// </summary>
    private static Vector3 Signed(Vector3 angles) => angles - 360f * Vector3.Round(angles / 360f);

    private static TrackTarget OfComponent(Component owner, string field)
    {
        Member member = Member.Find(owner.GetType(), field)!;
        // The delegates are bound to this owner, so a target serves one component only.
        TrackTarget Typed<T>() => member.Info is PropertyInfo property
            ? Of(owner, property.GetMethod!.CreateDelegate<Func<T>>(owner), property.SetMethod!.CreateDelegate<Action<T>>(owner))
            : OfField<T>(owner, (FieldInfo)member.Info);

        return member.Type == typeof(float) ? Typed<float>()
            : member.Type == typeof(int) ? Typed<int>()
            : member.Type == typeof(bool) ? Typed<bool>()
            : member.Type == typeof(Vector2) ? Typed<Vector2>()
            : member.Type == typeof(Vector3) ? Typed<Vector3>()
            : member.Type == typeof(Color) ? Typed<Color>()
            : throw new FormatException($"'{field}' is a {member.Type.Name}, which no track can move.");
    }

    /// <summary>
    /// A field has no accessor methods to make delegates from, so a small getter and setter are
    /// compiled with the owner built in as a constant.
    /// </summary>
    private static TrackTarget OfField<T>(Component owner, FieldInfo field)
    {
        MemberExpression access = Expression.Field(Expression.Constant(owner), field);
        ParameterExpression value = Expression.Parameter(typeof(T));
        return Of(owner, Expression.Lambda<Func<T>>(access).Compile(),
            Expression.Lambda<Action<T>>(Expression.Assign(access, value), value).Compile());
    }

    private static TrackTarget Of<T>(EngineObject owner, Func<T> get, Action<T> set) =>
        new(owner, () => Numbers<T>.Pack(get()), numbers => set(Numbers<T>.Unpack(numbers)));
}
