namespace Vexmoor.Client;

/// <summary>Something over the board that faces the camera.</summary>
public interface IHud
{
    void RefreshDirection(Transform cameraTrans);
}
