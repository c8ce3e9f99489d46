namespace Vexmoor.Core;

/// <summary>Directions and turns of the scene: x right, y up, z away from the viewer, angles in degrees.</summary>
public static class Vectors
{
    extension(Vector2 vector)
    {
        public Vector3 WithZ(float z) => new(vector, z);
    }

    extension(Vector3 vector)
    {
        public static Vector3 Right => Vector3.UnitX;

        public static Vector3 Up => Vector3.UnitY;

        public static Vector3 Forward => Vector3.UnitZ;

        public Vector2 XY => new(vector.X, vector.Y);

        /// <summary>The direction, or zero for a vector too short to have one.</summary>
        public Vector3 Normalized => vector.LengthSquared() > 1e-12f ? Vector3.Normalize(vector) : Vector3.Zero;

        public static Vector3 MoveTowards(Vector3 current, Vector3 target, float maxStep) =>
            Vector3.Distance(current, target) <= maxStep ? target : current + (target - current).Normalized * maxStep;
    }

    extension(Quaternion rotation)
    {
        /// <summary>Turns about z, then x, then y. 90 degrees about y take +z to +x.</summary>
        public static Quaternion Euler(float x, float y, float z) =>
            Quaternion.CreateFromYawPitchRoll(y * Mathf.Deg2Rad, x * Mathf.Deg2Rad, z * Mathf.Deg2Rad);

        public static Quaternion Euler(Vector3 angles) => Quaternion.Euler(angles.X, angles.Y, angles.Z);

        public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
            Quaternion.CreateFromAxisAngle(axis.Normalized, degrees * Mathf.Deg2Rad);

        /// <summary>The shortest turn that takes one direction to the other; none when either is zero.</summary>
        public static Quaternion FromTo(Vector3 from, Vector3 to)
        {
            (from, to) = (from.Normalized, to.Normalized);
            float alike = Vector3.Dot(from, to);
            return alike > -0.999999f
                ? Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1f + alike))
                : Quaternion.AngleAxis(180f, Quaternion.LookRotation(from).Rotate(Vector3.UnitY));
        }

        /// <summary>The turn that takes +z to <paramref name="forward"/> and keeps +y nearest to <paramref name="up"/>.</summary>
        public static Quaternion LookRotation(Vector3 forward, Vector3 up)
        {
            Vector3 z = forward.Normalized;
            if (z == Vector3.Zero)
            {
                return Quaternion.Identity;
            }

            Vector3 x = Vector3.Cross(up, z).Normalized;
            if (x == Vector3.Zero)
            {
                x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ * -z.Y : Vector3.UnitY, z).Normalized;
            }

            var y = Vector3.Cross(z, x);
            return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
        }

        public static Quaternion LookRotation(Vector3 forward) => Quaternion.LookRotation(forward, Vector3.UnitY);

        /// <summary>The angles of <c>Euler</c>, each from 0 up to 360.</summary>
        public Vector3 EulerAngles
        {
            get
            {
                var m = Matrix4x4.CreateFromQuaternion(rotation);
                float level = MathF.Sqrt(m.M31 * m.M31 + m.M33 * m.M33);
                bool isUpright = level < 1e-4f;
                return new Vector3(
                    ToCircle(MathF.Atan2(-m.M32, level)),
                    ToCircle(isUpright ? MathF.Atan2(-m.M13, m.M11) : MathF.Atan2(m.M31, m.M33)),
                    isUpright ? 0f : ToCircle(MathF.Atan2(m.M12, m.M22)));
            }
        }

        public Vector3 Rotate(Vector3 vector) => Vector3.Transform(vector, rotation);
    }

    private static float ToCircle(float radians) =>
        radians < -1e-6f ? radians * Mathf.Rad2Deg + 360f : MathF.Max(radians, 0f) * Mathf.Rad2Deg;
}
