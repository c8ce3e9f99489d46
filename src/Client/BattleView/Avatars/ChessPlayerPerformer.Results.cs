/*
 * Plays the pictures and sounds of a fight's result on the avatar; the health itself is not
 * changed here. BulletFly sends a shot from each surviving enemy and answers the flight time,
 * BeAttack shows the hit, and for an avatar at its own board it goes on to ShowDecHp for the HUD
 * and the floating number. Bullet and hit effects come from the outfit of the enemy in _loss, with
 * the battle config as fallback. Without a model nothing is shown, yet BulletFly still answers a
 * time.
 */
namespace Vexmoor.Client;

// What is seen and heard of a fight's result: the cheer, or the survivors' shots, their hit and the lost health.
public sealed partial class ChessPlayerPerformer
{
    private const string SpeechEffect = "Effect/Prefabs/UI:ui_qishouBB_dakai";
    private const float HitSeconds = 3, HudSeconds = 3, SpeechSeconds = 1.4f, BulletExtraSeconds = 0.05f, NumberScale = 1.6f;

    private ChessPlayerHud? _hud;

    /// <summary>Loads what the player's avatar shows.</summary>
    public static void Warmup(BattlePlayer player) => Warmupper.WarmupArtRes(
        [AvatarOutfit.ModelOf(player), AvatarOutfit.BulletOf(player) ?? "", AvatarOutfit.HitOf(player) ?? "",
            SpeechEffect, ChessPlayerHud.Key],
        0);

    public void ShowDecHp(int decHp)
    {
        if (Model == null)
        {
            return;
        }

        // One HUD serves repeated losses while the model lives; UninitModel recycles it and clears
        // the field.
        _hud ??= ChessPlayerHud.Alloc(Player, isEnemy: false, _rootNode);
        // Has to follow the allocation, because the HUD's height is skipped while _hud is null.
        RefreshModelScale();
        _hud?.RefreshValue();
        _hud?.DelayHide(HudSeconds);
        Vector3 overHead = (GetAttachNode(EffectAttachPos.Hud) ?? Model.Transform).Position;
        // The number is placed relative to ArtRoot: a head at x 5 on a board whose root is at x -4
        // gives x 9.
        FloatText.Begin(FloatTexts.Number(decHp), Art.ArtRoot, overHead - Art.ArtRoot.Position)?.Transform.LocalScale =
            new Vector3(NumberScale);
    }

    /// <summary>An effect whose key ends in "_earth" runs along the ground.</summary>
    private static EffectAttachPos AimOf(string key) =>
        key.EndsWith("_earth", StringComparison.Ordinal) ? EffectAttachPos.Foot : EffectAttachPos.Body;

    private void PlayVictoryVoice()
    {
        // Only peeks at the board's random source: a draw would put this client out of step.
        int roll = (int)(FastRandom.RandomWithSeed(_area.Random.CurrentSeed) % int.MaxValue);
        // On a hidden board _role is null, so the pattern fails and neither bubble nor voice
        // starts.
        if (_role?.Config?.GetRandomWinVoiceAudio(roll) is not { Length: > 0 } voice
            || GetAttachNode(EffectAttachPos.Hud) is not { } overHead)
        {
            return;
        }

        Art.ShowEffect(SpeechEffect, SpeechSeconds, overHead);
        AudioManager.Instance.PlaySound(voice, AudioGroupType.RoleVoice);
    }

    /// <summary>Each surviving enemy shoots at the avatar. Answers the milliseconds until the shots arrive.</summary>
    private int BulletFly()
    {
        // Stays the answer when there is no model, no bullet or no surviving enemy.
        int flightMs = Config.AttackPlayerBulletMoveTime;
        if (Model == null || (AvatarOutfit.BulletOf(_loss.Enemy) ?? Config.AttackPlayerBulletRes) is not { Length: > 0 } key)
        {
            return flightMs;
        }

        foreach (ComUnit unit in _area.UnitList)
        {
            if (unit.Entity.CampId == Player.CampId || !unit.IsAlive)
            {
                continue;
            }

            Vector3 start = unit.Entity.PerformerCtrl.GetAttachPos(AimOf(key));
            if (GameObjectPoolMgr.Alloc(key, Art.ArtRoot, start, Vector3.One, Quaternion.Identity) is not { } bullet)
            {
                continue;
            }

            BattleEffect.Aim(bullet, null);
            bullet.GetComponent<EffectPlayer>()?.Side = BattleEffect.SideOf(unit.Entity);
            // A positive Duration on the bullet replaces the time for both the trace and the
            // answer: 600 gives a trace of 0.6 + 0.05 = 0.65 seconds. Zero or a missing value
            // keeps the time held so far.
            flightMs = bullet.GetComponent<FxPrefabConfig>()?.GetParamValue<int>("Duration") is > 0 and int own ? own : flightMs;
            TraceDestroyObject.StartTrace(bullet, GetAttachNode(AimOf(key)) ?? Model.Transform, flightMs / 1000f + BulletExtraSeconds);
        }

        return flightMs;
    }

    private void BeAttack()
    {
        if (Model == null)
        {
            return;
        }

        // The sound comes from the config even when the outfit supplies the picture, and is
        // skipped when neither names an effect.
        if ((AvatarOutfit.HitOf(_loss.Enemy) ?? Config.PlayerBeAttackRes?.Res) is { Length: > 0 } key)
        {
            SkinUtility.PlaySound(Config.PlayerBeAttackRes?.AudioRes, 0, _rootNode);
            Art.ShowEffect(key, HitSeconds, GetAttachNode(AimOf(key)));
        }

        if (_loss.BreaksRun)
        {
            Art.ShowEffect(Config.WinComobBreakRes, Model.Transform);
        }

        // An avatar visiting an opponent's board shows the hit but no number, since its camp does
        // not own the board.
        if (IsAtHome)
        {
            ShowDecHp(_loss.Hp);
        }

        // Covers the visiting avatar too, for which ShowDecHp and its refresh did not run.
        RefreshModelScale();
    }
}
