namespace Vexmoor.Client;

/// <summary>The cell of the award popups: an item that was won shows its name and shines in the colour of its quality.</summary>
public sealed class UIAwardItem : UIGoodsItem, IUpdate
{
    private const float RayDegreesPerSecond = 14;

    public Image Rays = null!;

    /// <summary>Says that the player had the item already.</summary>
    public SceneObject goHad = null!;

    public override void InitUI(GoodsData? data, Action<UIGoodsItem>? callback = null, bool bDefCB = false)
    {
        base.InitUI(data, callback, bDefCB);
        if (data?.ExtObj == null)
        {
            return;
        }

        SetShowName(true);
        if (data.ExtObj is AppendAward)
        {
            goHad.SetActive(false);
        }

        Rays.SceneObject.SetActive(true);
        Rays.Color = data.NameColor().WithAlpha(0.15f * (int)data.Quality);
    }

    public void HideQusPS() => Rays.SceneObject.SetActive(false);

    public void Update()
    {
        if (!Motion.IsReduced)
        {
            Rays.Transform.LocalRotation = Quaternion.Euler(0, 0, (float)(-Time.Now * RayDegreesPerSecond % 360));
        }
    }
}
