/*
 * Draws one pooled health bar and hides it again after a countdown. Alloc takes it from the pool
 * and binds it to a player; RefreshValue sets the width, DelayHide shows the bar and starts the
 * countdown, and Update runs it down. While enabled it is registered with HudManager.
 */
namespace Vexmoor.Client;

/// <summary>The health bar that stands over an avatar for a moment after its player has lost health.</summary>
[ResourceConfig(Key)]
public sealed class ChessPlayerHud : Component, IHud, IUpdate
{
    public const string Key = "UI/Prefabs/Battle/Common/ChessPlayerHud";
    public const float MaxHpWidth = 59;

    public SceneObject ObjHp = null!;
    public NineSlicedSprite SpriteHp = null!;

    /// <summary>For an own player and for an enemy.</summary>
    public Sprite[] HpSprites = [];

    private BattlePlayer? _player;
    /// <summary>
    /// Null while no countdown runs.
    /// </summary>
    private float? _secondsLeft;

    public static ChessPlayerHud? Alloc(BattlePlayer player, bool isEnemy, Transform parentNode)
    {
        ChessPlayerHud? hud = GameObjectPoolMgr.Alloc(Key, parentNode)?.GetComponent<ChessPlayerHud>();
        hud?.Initialize(player, isEnemy);
        return hud;
    }

    public static void Recycle(ChessPlayerHud? hud)
    {
        hud?._player = null;
        GameObjectPoolMgr.Recycle(hud?.SceneObject);
    }

    public void Initialize(BattlePlayer player, bool isEnemy)
    {
        _player = player;
        SpriteHp.Sprite = HpSprites[isEnemy ? 1 : 0];
        RefreshValue();
    }

    public void RefreshValue()
    {
        if (_player != null)
        {
            // At 30 of 120 health the share is 0.25 and the bar 14.75 wide; Max avoids a division
            // by zero.
            ShowShare((float)_player.Hp / Math.Max(1, _player.Context.ModeCfgBase.MaxPlayerHp));
        }
    }

    public void ShowShare(float share)
    {
        SpriteHp.Size = SpriteHp.Size with { X = Mathf.Clamp01(share) * MaxHpWidth };
        SpriteHp.WantRebuild = true;
    }

    /// <summary>Shows the bar, and hides it after so many seconds from now.</summary>
    public void DelayHide(float time)
    {
        SceneObject.SetActive(true);
        _secondsLeft = time;
    }

    public void RefreshDirection(Transform cameraTrans) => Transform.Rotation = cameraTrans.Rotation;

    public void Update()
    {
        // Without a countdown the subtraction stays null, and null <= 0 is false, so the bar is
        // left alone.
        if ((_secondsLeft -= Time.Delta) <= 0)
        {
            SceneObject.SetActive(false);
        }
    }

    protected override void OnEnable() => HudManager.Add(this);

    protected override void OnDisable()
    {
        HudManager.Remove(this);
        // Otherwise a bar taken from the pool again could be hidden by the rest of an old
        // countdown.
        _secondsLeft = null;
    }
}
