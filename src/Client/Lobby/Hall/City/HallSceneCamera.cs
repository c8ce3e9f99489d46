namespace Vexmoor.Client;

/// <summary>A camera that looks at a point of a scene from a direction and a distance. Whoever makes it destroys it.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Hall/Scene/HallSceneCamera")]
public sealed class HallSceneCamera : PrefabSingleton<HallSceneCamera>
{
    public Camera Cam = null!;

    private Vector3 _targetPos;
    private Vector3 _dir = Vector3.UnitZ;
    private float _distance;

    public void LookAt(Vector3 pos, Vector3 dir, float dist)
    {
        _targetPos = pos;
        _dir = dir;
        _distance = dist;
        Refresh();
    }

    public void LookAt(Vector3 pos) => LookAt(pos, _dir, _distance);

    public void SetDir(Vector3 dir) => LookAt(_targetPos, dir, _distance);

    public void SetDistance(float dist) => LookAt(_targetPos, _dir, dist);

    public void Refresh()
    {
        Transform.Position = _targetPos - _dir * _distance;
        Transform.Rotation = Quaternion.LookRotation(_dir);
    }

    /// <summary>Goes round the target by that many degrees, until the next <see cref="Refresh"/>.</summary>
    public void SetRotation(Vector3 axis, float angle) => Transform.RotateAround(_targetPos, axis, angle);
}
