namespace Vexmoor.Core;

/// <summary>The place of a collider's owner. The world writes to it only to apply a push.</summary>
public interface ISimTransform
{
    Vector2d Pos { get; set; }

    long Angle { get; set; }

    long Scale { get; }
}
