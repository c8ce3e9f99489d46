/*
 * Holds the settings of a fluid as plain fields, which start at their defaults except Normal and
 * UseWorldGravity.
 */
namespace Vexmoor.Core.RizIde;

/// <summary>Describes a fluid below a plane.</summary>
public sealed class BuoyancyControllerDef
{
    public Vector2d Normal = Vector2d.Up;
    public long Offset;
    public long Density;
    public Vector2d Velocity;
    public long LinearDrag;
    public long AngularDrag;
    public bool UseDensity;
    public bool UseWorldGravity = true;
    public Vector2d Gravity;
}
