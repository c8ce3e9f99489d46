/*
 * Turns the events of one watched player into effects and voice lines on the shown board. Follow
 * hooks the handlers to a player and Leave takes them off, so each Follow needs a Leave with the
 * same player. The handlers draw through Art and do nothing while it is null. Speak keeps the
 * handle of the last clip in _voice, which lets a new line or StopVoice cut the old one off.
 */
namespace Vexmoor.Client;

/// <summary>Shows and voices what the watched player does: buying, combining, gaining a level, tiring.</summary>
internal sealed class PlayerFeedback
{
    /// <summary>Seconds from a merge to its sound, so that the purchase or the move that caused it is heard first.</summary>
    public const float MergeSoundDelay = 0.09f;

    private uint _voice;

    /// <summary>None while the match catches up.</summary>
    private static BattleAreaArt? Art => BattleStuff.LockArea?.Art;

    public void Follow(BattlePlayer player)
    {
        player.BuyCardCallback += Speak;
        player.AssemblyCardCallback += OnStarUp;
        player[BattlePlayerAttrType.Level].ValueChangeCallback += OnLevelChange;
        player[BattlePlayerAttrType.Hp].ValueChangeCallback += OnHpChange;
    }

    public void Leave(BattlePlayer player)
    {
        player.BuyCardCallback -= Speak;
        player.AssemblyCardCallback -= OnStarUp;
        player[BattlePlayerAttrType.Level].ValueChangeCallback -= OnLevelChange;
        player[BattlePlayerAttrType.Hp].ValueChangeCallback -= OnHpChange;
    }

    public void StopVoice()
    {
        AudioManager.Instance.StopSound(_voice);
        _voice = 0;
    }

    private static void OnLevelChange(int level)
    {
        if (Art?.SelfChessPlayer?.Model is { } avatar)
        {
            Art.ShowEffect(BattleConfig.Instance.PlayerLvlupRes, avatar.Transform);
        }
    }

    /// <summary>
    /// Outside the preparation phase, or with TiredHp at zero, the change passes unseen. The number
    /// shown is TiredHp, not the new value in hp.
    /// </summary>
    private static void OnHpChange(int hp)
    {
        if (BattleStuff.LockPlayer is not { Context.CurPhase: RoundPhase.Prepare, TiredHp: > 0 } player
            || Art?.SelfChessPlayer is not { Model: { } model } avatar)
        {
            return;
        }

        Art.ShowEffect(BattleConfig.Instance.ChessplayerTiredDecHpRes, model.Transform);
        avatar.ShowDecHp(player.TiredHp);
    }

    private void Speak(BattlePlayer player, ChessmanCardData card)
    {
        if (Art == null)
        {
            return;
        }

        // One draw from the board's source would put this client out of step.
        int chance = (int)(FastRandom.RandomWithSeed(Art.BattleArea.Random.CurrentSeed) % int.MaxValue);
        if (ChessmanModels.ConfigOf(card.Res.EntityResId)?.GetRandomShowUpAudio(chance) is not { Length: > 0 } clip)
        {
            return;
        }

        // Reached only once a new clip is found, so a piece without a voice line lets the old one
        // finish.
        StopVoice();
        _voice = AudioManager.Instance.PlaySound(clip, AudioGroupType.RoleVoice);
    }

    private void OnStarUp(BattlePlayer player, ChessmanCardData card, List<ChessmanCardData> consumed)
    {
        Speak(player, card);
        if (Art == null || player.BattleCardsData.Chessmans.Find(piece => piece.Data == card)?.Entity.Value is not { } entity)
        {
            return;
        }

        // The first consumed card with a SkillAssembleMeta decides. If its AssembleEff is null,
        // later cards are not tried and the usual effect follows.
        PlayEffectConfig? own = consumed.Select(source => source.Res.SkillRes?.Meta).OfType<SkillAssembleMeta>()
            .FirstOrDefault()?.AssembleEff;
        if (own != null)
        {
            // An own effect replaces the usual one together with its delayed merge sound.
            Art.ShowEffect(own, entity.PerformerCtrl);
            return;
        }

        if (BattleConfig.Instance.ChessmanLvlupRes is not { } usual)
        {
            return;
        }

        Art.ShowEffect(AvatarOutfit.StarUpOf(player) ?? usual.Res, usual.EffectTime, entity.PerformerCtrl.RootNode);
        BattleWorld.Instance.Invoke(() => UISounds.Play(usual.AudioRes), MergeSoundDelay);
    }
}
