/*
 * Computes the look and motion of one particle from its number, its age and the state of the run,
 * so nothing is carried over between frames. PositionAt sends the birth place through Travel,
 * which uses Velocity and Bounced, and then through Wander, all in the layer's own units and axes;
 * only then is the result turned, scaled and moved into the world. Random choices come from
 * Chance, where two uses of the same purpose number get the same value and so vary together.
 */
namespace Vexmoor.Engine;

/// <summary>One living particle. Everything about it is worked out from its number and its age.</summary>
public readonly struct Particle
{
    private const int MostBounces = 5;
    private const float SlowestBounce = 0.3f;

    private readonly float _life;

    internal Particle(EffectRun run, EffectLayer layer, int key, int number, int index, float age, float life)
    {
        Run = run;
        Layer = layer;
        Key = key;
        Number = number;
        Index = index;
        Age = age;
        _life = life;
        // A lasting particle can be older than its life, so its share wraps round: life 2 and age
        // 5 give 0.5.
        Share = age < life ? age / life : age % life / life;
    }

    /// <summary>It goes on counting over the rounds of a loop.</summary>
    public int Number { get; }

    public float Size
    {
        get
        {
            ParticleLook look = Layer.Look;
            // Runs from -1 at birth to 0 after Swell seconds. The cubic below turns that into a
            // factor of 0 at birth, about 1.09 halfway and 1 at the end, so the particle
            // overshoots a little and settles.
            float early = look.Swell > 0 ? Math.Min(0, (Age / look.Swell) - 1) : 0;
            return Layer.Size.At(Share) * look.Vary.At(Chance(10)) * Scale * (1 + (early * early * ((2.7f * early) + 1.7f)));
        }
    }

    public Color Color
    {
        get
        {
            Color color = Run.ColorAt(Layer.Colors, Share);
            color = Layer.OtherColors.Length == 0 ? color : Color.Lerp(color, Run.ColorAt(Layer.OtherColors, Share), Chance(16));
            return color.WithAlpha(color.A * Layer.Alpha.At(Share) * Run.Fade) * Run.Tint;
        }
    }

    internal EffectRun Run { get; }

    internal EffectLayer Layer { get; }

    internal int Key { get; }

    /// <summary>Its place among those of its round.</summary>
    internal int Index { get; }

    internal float Age { get; }

    /// <summary>How much of its life has passed.</summary>
    internal float Share { get; }

    internal float Scale => Run.Unit * Run.Size * Layer.Emission.Scale;

    /// <summary>The place of its node: now, or at its birth.</summary>
    internal Vector3 Origin => Run.PathOf(Layer.Emission.On).At(Layer.Emission.Follows ? Run.Age : Run.Age - Age);

    /// <summary>Its place in the world, when its layer has these axes.</summary>
    public Vector3 Position(in EffectAxes axes) => PositionAt(Age, BirthPlace(), axes);

    /// <summary>From 0 up to 1, always the same for this particle and that purpose.</summary>
    internal float Chance(int purpose) => Dice.Hash(Number, purpose, Key);

    /// <summary>A point on the ground at an angle in degrees that goes from z to x.</summary>
    internal static Vector3 OnCircle(float degrees, float radius)
    {
        (float sin, float cos) = MathF.SinCos(degrees * Mathf.Deg2Rad);
        return new Vector3(radius * sin, 0, radius * cos);
    }

    /// <summary>Where it is born, from the middle of its layer.</summary>
    internal Vector3 BirthPlace()
    {
        Emission emission = Layer.Emission;
        Vector3 size = emission.Measures;
        // The first gets 0 and the last 1; a lone particle gets 0, as Count - 1 would divide by
        // zero.
        float along = emission.Count > 1 ? (float)Index / (emission.Count - 1) : 0;
        // The square root spreads a disc evenly by area: a chance of 0.25 lands at half the
        // radius. The cube root does the same for the volume of a ball. Looseness is a full width
        // in degrees, half of it to either side.
        return emission.Shape switch
        {
            BirthShape.Ring => OnCircle(size.Y + (360f * Index / emission.Count) + (emission.Looseness * (Chance(2) - 0.5f)), size.X),
            BirthShape.Bow => OnCircle(size.Y + (size.Z * along) + (emission.Looseness * (Chance(2) - 0.5f)), size.X),
            BirthShape.Disc => OnCircle(360 * Chance(2), size.X * MathF.Sqrt(Chance(3))),
            BirthShape.Ball => OnBall(360 * Chance(2), 1 - (2 * Chance(4))) * size.X * MathF.Cbrt(Chance(3)),
            BirthShape.Box => size * (new Vector3(Chance(2), Chance(3), Chance(4)) - new Vector3(0.5f)),
            BirthShape.Row => size * along,
            BirthShape.Fan => OnCircle(size.X * (Chance(2) - 0.5f), float.Lerp(size.Y, size.Z, along)),
            BirthShape.Points when Layer.Points.Length > 0 => Layer.Points[(int)(Chance(2) * Layer.Points.Length)],
            _ => default,
        };
    }

    /// <summary>
    /// The age asked for may differ from the particle's own, so the share is shifted by the
    /// difference. The origin is not: it stays the one for the particle's own age.
    /// </summary>
    internal Vector3 PositionAt(float age, Vector3 birthPlace, in EffectAxes axes)
    {
        Flight flight = Layer.Flight;
        (Vector3 origin, float scale) = (Origin, Scale);
        float share = Mathf.Clamp01(Share + ((age - Age) / _life));
        // The floor is given in layer units from the origin: with the origin 2 above the ground,
        // scale 0.5 and RestHeight 0, it lies at -4.
        Vector3 local = Travel(age, birthPlace, flight, scale > 0 ? flight.RestHeight - (Run.HeightOf(origin) / scale) : 0);
        local = Wander(age, local, flight);
        local.Y += Layer.Up.At(share);
        Vector3 place = origin + (axes.ToWorld(local) * scale);
        if (flight.To is not { } goal)
        {
            return place;
        }

        float pull = Layer.Pull.At(share);
        // The arch is 0 at a pull of 0 or 1 and full at 0.5, so it bends the way without moving
        // its ends.
        return Vector3.Lerp(place, Run.PathOf(goal).Latest, pull) + (axes.Up * (flight.Arch * Run.Unit * 4 * pull * (1 - pull)));
    }

    /// <summary>Its turn in degrees, round the direction in which it is seen.</summary>
    internal float Turn(Vector3 birthPlace)
    {
        ParticleLook look = Layer.Look;
        Vector3 place = birthPlace + Layer.Emission.Middle;
        float start = look.StartTurn switch
        {
            StartTurn.Out => -MathF.Atan2(place.X, place.Z) * Mathf.Rad2Deg,
            StartTurn.Even => 360f * Index / Layer.Emission.Count,
            _ => look.Turn.At(Chance(9)),
        };
        return start + (look.Spin.At(Chance(11)) * Age);
    }

    private static Vector3 OnBall(float degrees, float height) => OnCircle(degrees, MathF.Sqrt(1 - (height * height))) with { Y = height };

    /// <summary>
    /// Gives the height above the floor by going through one flight after another. With height 5,
    /// speed 0, gravity 10 and kept 0.5, the fall takes 1 s and lands at speed 10, so it rises
    /// again at 5 and is at 1.25 when the age is 1.5. Gravity must be above 0.
    /// </summary>
    private static float Bounced(float age, float height, float speed, float gravity, float kept)
    {
        // The first fall counts as one of the flights and ignores the slowest speed, since a
        // particle dropped from rest starts at 0.
        for (int bounce = 0; bounce < MostBounces && (bounce == 0 || speed >= SlowestBounce); bounce++)
        {
            float flying = (speed + MathF.Sqrt((speed * speed) + (2 * gravity * height))) / gravity;
            if (age < flying)
            {
                return height + (speed * age) - (gravity * age * age / 2);
            }

            age = age - flying;
            speed = ((gravity * flying) - speed) * kept;
            height = 0;
        }

        return 0;
    }

    private Vector3 Velocity(Vector3 birthPlace, in Flight flight)
    {
        var lift = new Vector3(0, flight.Lift.At(Chance(8)), 0);
        if (flight.Speed == default)
        {
            return lift;
        }

        // Without a set direction it flies away from the middle. One born right there has no such
        // direction to normalize, so its index spreads it round the circle instead.
        Vector3 direction = flight.Direction ?? (birthPlace.LengthSquared() > 1e-8f
            ? Vector3.Normalize(birthPlace)
            : OnBall(360 * (Index + (0.8f * Chance(6))) / Layer.Emission.Count, Layer.Strip.LiesFlat ? 0 : 1 - (2 * Chance(7))));
        if (flight.Cone > 0)
        {
            (float sin, float cos) = MathF.SinCos(flight.Cone * Mathf.Deg2Rad * MathF.Sqrt(Chance(6)));
            Vector3 round = OnCircle(360 * Chance(7), sin);
            // A cross product with a nearly parallel axis almost vanishes, so a steep direction is
            // crossed with x in place of y.
            var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(direction.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, direction));
            direction = (direction * cos) + (side * round.Z) + (Vector3.Cross(direction, side) * round.X);
        }

        return (direction * flight.Speed.At(Chance(5))) + lift;
    }

    private Vector3 Travel(float age, Vector3 birthPlace, in Flight flight, float floor)
    {
        Vector3 start = birthPlace + Layer.Emission.Middle;
        Vector3 velocity = Velocity(birthPlace, flight);
        // Under drag the way nears velocity / Drag, so at Drag 2 it never exceeds half a second's
        // worth. Without drag the formula would divide by zero.
        float coasted = flight.Drag > 0 ? (1 - MathF.Exp(-flight.Drag * age)) / flight.Drag : age;
        Vector3 place = start + (velocity * coasted);
        place.Y -= flight.Gravity * (flight.Drag > 0 ? (age - coasted) / flight.Drag : age * age / 2);
        // Only the height is replaced once the free path dips below the floor; x and z go on as
        // they were.
        if (flight.Bounce is { } kept && flight.Gravity > 0 && place.Y < floor)
        {
            place.Y = floor + Bounced(age, Math.Max(start.Y - floor, 0), velocity.Y, flight.Gravity, kept);
        }

        return place;
    }

    private Vector3 Wander(float age, Vector3 place, in Flight flight)
    {
        if (flight.Hop.X != 0)
        {
            place.Y += flight.Hop.X * MathF.Abs(MathF.Sin(MathF.PI * ((flight.Hop.Y * age) + Chance(12))));
        }

        // Turns the offset about the upright line through Middle, by Swirl degrees a second. Sway
        // is added afterwards, so its directions don't turn along.
        if (flight.Swirl != 0)
        {
            Vector3 middle = Layer.Emission.Middle;
            (Vector3 off, Vector3 turn) = (place - middle, OnCircle(flight.Swirl * age, 1));
            place = middle + new Vector3((off.X * turn.Z) + (off.Z * turn.X), off.Y, (off.Z * turn.Z) - (off.X * turn.X));
        }

        if (flight.Sway.X != 0)
        {
            float phase = MathF.Tau * ((flight.Sway.Y * age) + Chance(12));
            place += new Vector3(MathF.Sin(phase), 0, MathF.Cos(phase * 0.7f)) * flight.Sway.X;
        }

        return place;
    }
}
