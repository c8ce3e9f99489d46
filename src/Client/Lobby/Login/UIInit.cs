namespace Vexmoor.Client;

/// <summary>The splash screen. A picture fades in, stands and fades out, a third of its time each, on the colour of its corners.</summary>
[ResourceConfig("UI/Prefabs/Login/UIInit")]
public sealed class UIInit : UIMenu<UIInit>, ILateUpdate
{
    public Image Background = null!;
    public RawImage Splash = null!;
    public RawImage Video = null!;

    private float _ratio = 1f;
    private float _showTime = 1f;

    /// <summary>The texture stays the caller's.</summary>
    public void ShowSplash(Texture2D? texture, float showTime)
    {
        Splash.Picture = texture;
        Splash.Color = Color.Clear;
        Background.Color = texture == null ? Color.Black : CornerColor(texture);
        if (texture != null)
        {
            Splash.RectTransform.SizeDelta = new Vector2(texture.Width, texture.Height);
            Splash.Transform.LocalScale = new Vector3(MathF.Min(1f, Background.RectTransform.Rect.Height / texture.Height));
        }

        _ratio = 0f;
        _showTime = showTime;
    }

    public void HideSplash()
    {
        _ratio = 1f;
        Splash.Color = Color.Clear;
        Splash.Picture = null;
    }

    /// <summary>As large as the window holds it; none takes the video away.</summary>
    public void ShowVideo(Texture2D? frames)
    {
        Video.Picture = frames;
        Video.SceneObject.SetActive(frames != null);
        if (frames != null)
        {
            Rect window = Background.RectTransform.Rect;
            Background.Color = Color.Black;
            Video.RectTransform.SizeDelta =
                new Vector2(frames.Width, frames.Height) * MathF.Min(window.Width / frames.Width, window.Height / frames.Height);
        }
    }

    public void LateUpdate()
    {
        _ratio = _showTime > 0f ? MathF.Min(1f, _ratio + (Time.Delta / _showTime)) : 1f;
        Splash.Color = new Color(1f, 1f, 1f, MathF.Min(1f, 1.5f - MathF.Abs((3f * _ratio) - 1.5f)));
    }

    private static Color CornerColor(Texture2D texture)
    {
        int right = texture.Width - 1;
        int top = texture.Height - 1;
        Color[] corners = [texture.GetPixel(0, 0), texture.GetPixel(right, 0), texture.GetPixel(0, top), texture.GetPixel(right, top)];
        float alpha = corners.Average(corner => corner.A);
        return new Color(
            corners.Average(corner => corner.R) * alpha, corners.Average(corner => corner.G) * alpha,
            corners.Average(corner => corner.B) * alpha, 1f);
    }
}
