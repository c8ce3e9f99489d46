/*
 * Copies a camera's whole rotation in LateUpdate, and keeps the camera it found until that one
 * dies or the object's layer changes.
 */
namespace Vexmoor.Client;

/// <summary>Keeps its object turned like the first camera that draws its layer.</summary>
public sealed class FaceToCamera : Component, ILateUpdate
{
    private Camera? _camera;
    private int _layer;

    public void RefreshCamera()
    {
        (_camera, _layer) = (null, SceneObject.Layer);
        for (int i = 0; i < Camera.All.Count && _camera == null; i++)
        {
            _camera = Camera.All[i].Draws(_layer) ? Camera.All[i] : null;
        }
    }

    public void LateUpdate()
    {
        // While no camera draws the layer, the search is repeated at each call and the rotation
        // stays as it was.
        if (_layer != SceneObject.Layer || _camera is not { IsAlive: true })
        {
            RefreshCamera();
        }

        if (_camera != null)
        {
            Transform.Rotation = _camera.Transform.Rotation;
        }
    }

    protected override void OnCreate() => RefreshCamera();
}
