using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>A vertex of a model as it is stored and drawn: 40 bytes.</summary>
/// <param name="Position">In the space of its part.</param>
/// <param name="Grain">Where it lies in the noise of its material.</param>
/// <param name="Normal">-1 to 1 as 0 to 255.</param>
/// <param name="Color">sRGB; the alpha is how much ambient light reaches it.</param>
/// <param name="Finish">Gloss, metal, glow and grain.</param>
/// <param name="Part">The part that moves it.</param>
/// <param name="IsTeam">It takes the team's colour.</param>
/// <param name="IsOutline">It belongs to the outline and is pushed along its normal.</param>
[StructLayout(LayoutKind.Sequential, Size = 40)]
public readonly record struct ModelVertex(
    Vector3 Position, Vector3 Grain, Color32 Normal, Color32 Color, Color32 Finish, byte Part, bool IsTeam, bool IsOutline)
    : IVertex
{
    public static VertexLayout Layout { get; } = new(
        new(VertexType.Float, 3), new(VertexType.Float, 3),
        new(VertexType.UnitByte, 4), new(VertexType.UnitByte, 4), new(VertexType.UnitByte, 4), new(VertexType.Byte, 4));
}
