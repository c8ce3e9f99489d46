namespace Vexmoor.Engine;

/// <summary>Between pixels of the screen and rectangles, through the camera of the rectangle's canvas.</summary>
public static class ScreenPoints
{
    extension(RectTransform rect)
    {
        /// <summary>Where a pixel lies in the rectangle's own units. Fails when the rectangle is seen edge on or has scale 0.</summary>
        public bool TryScreenToLocal(Vector2 screenPoint, out Vector2 local) =>
            rect.TryIntersect(CameraOf(rect).ScreenPointToRay(screenPoint), out local);

        public bool ContainsScreenPoint(Vector2 screenPoint) =>
            rect.TryScreenToLocal(screenPoint, out Vector2 local) && rect.Rect.Contains(local);

        public Vector2 LocalToScreen(Vector2 local) => CameraOf(rect).WorldToScreenPoint(rect.TransformPoint(local.WithZ(0))).XY;

        /// <summary>The box around the rectangle in the units of another node.</summary>
        public Rect BoundsIn(Transform space)
        {
            Vector2 a = space.InverseTransformPoint(rect.TransformPoint(rect.Rect.Min.WithZ(0))).XY;
            Vector2 b = space.InverseTransformPoint(rect.TransformPoint(rect.Rect.Max.WithZ(0))).XY;
            return Rect.FromMinMax(Vector2.Min(a, b), Vector2.Max(a, b));
        }

        internal bool TryIntersect(Ray ray, out Vector2 local)
        {
            local = default;
            if (!Matrix4x4.Invert(rect.LocalToWorld, out Matrix4x4 toLocal))
            {
                return false;
            }

            Vector3 origin = Vector3.Transform(ray.Origin, toLocal), direction = Vector3.TransformNormal(ray.Direction, toLocal);
            local = (origin - direction * (origin.Z / direction.Z)).XY;
            return float.IsFinite(local.X + local.Y);
        }
    }

    private static Camera CameraOf(RectTransform rect) => Canvas.RootOf(rect)?.EventCamera ?? UIScreen.Camera;
}
