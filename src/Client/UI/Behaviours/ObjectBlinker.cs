using System.Collections;

namespace Vexmoor.Client;

/// <summary>Makes the sprites of an object flash bright and its meshes and figures white.</summary>
public sealed class ObjectBlinker : Component, IUpdate
{
    private static readonly int Brightness = ShaderIds.Of("_Brightness");
    private static readonly int BlendColor = ShaderIds.Of("_BlendColor");
    private static readonly PropertyBlock Block = new();

    /// <summary>The seconds from rest to the peak.</summary>
    public float Interval = 0.1f;

    private readonly List<Renderer> _renderers = [];
    private float _phase;

    /// <summary>Without a positive duration it blinks until <see cref="RemoveBlink"/>.</summary>
    public static void AddBlink(SceneObject target, float interval, float duration)
    {
        ObjectBlinker blinker = target.GetOrAddComponent<ObjectBlinker>();
        blinker.Interval = interval;
        if (duration > 0)
        {
            blinker.WaitStop(duration);
        }
    }

    public static void RemoveBlink(SceneObject target) => target.GetComponent<ObjectBlinker>()?.DestroyNow();

    /// <summary>A routine that flashes the sprites of the objects and below until it is stopped.</summary>
    public static IEnumerator DoBlink(float interval, params SceneObject[] targets)
    {
        SpriteRenderer[] sprites = [.. targets.SelectMany(target => target.GetComponentsInChildren<SpriteRenderer>())];
        for (float phase = 0; ; phase = Advanced(phase, interval))
        {
            foreach (SpriteRenderer sprite in sprites)
            {
                Show(sprite, phase);
            }

            yield return null;
        }
    }

    /// <summary>Puts the sprites of the objects and of those above them to rest.</summary>
    public static void DoStopBlink(params SceneObject[] targets)
    {
        foreach (SceneObject target in targets)
        {
            for (Transform? node = target.Transform; node != null; node = node.Parent)
            {
                if (node.SceneObject.ActiveInHierarchy && node.GetComponent<SpriteRenderer>() is { } sprite)
                {
                    Show(sprite, phase: 0);
                }
            }
        }
    }

    public void WaitStop(float delay)
    {
        CancelInvoke();
        Invoke(DestroyNow, delay);
    }

    public void Update() => ShowAll(Advanced(_phase, Interval));

    protected override void OnEnable()
    {
        _renderers.Clear();
        SceneObject.GetComponentsInChildren(_renderers);
        ShowAll(phase: 0);
    }

    protected override void OnDisable() => ShowAll(phase: 0);

    private static float Advanced(float phase, float interval) => interval > 0 ? Mathf.Repeat(phase + Time.Delta / interval, 2) : 0;

    // The renderer's other values stay. At rest ours go, so that it is drawn together with its like again.
    private static void Show(Renderer renderer, float phase)
    {
        float strength = 1 - MathF.Abs(1 - phase);
        renderer.GetPropertyBlock(Block);
        if (strength == 0)
        {
            Block.Remove(renderer is SpriteRenderer ? Brightness : BlendColor);
        }
        else if (renderer is SpriteRenderer)
        {
            Block.SetFloat(Brightness, 1 + strength);
        }
        else
        {
            Block.SetColor(BlendColor, Color.White.WithAlpha(strength));
        }

        renderer.SetPropertyBlock(Block);
    }

    private void ShowAll(float phase)
    {
        _phase = phase;
        foreach (Renderer renderer in _renderers)
        {
            Show(renderer, phase);
        }
    }
}
