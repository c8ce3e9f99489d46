using System.Reflection;

namespace Vexmoor.Core;

/// <summary>Looks up the tags of a class or member; its own come before inherited ones.</summary>
public static class AttributeExt
{
    public static T? GetFirstAttr<T>(this MemberInfo member, bool inherit = true) where T : Attribute =>
        member.GetCustomAttributes<T>(inherit).FirstOrDefault();

    public static bool HasAttr<T>(this MemberInfo member, bool inherit = true) where T : Attribute => member.IsDefined(typeof(T), inherit);
}
