namespace Vexmoor.Server;

/// <summary>The pictures that the operator offers for the loading screen of a match, and how often each player has seen them.</summary>
internal sealed class LoadingPictures(Tables tables)
{
    private IList<CSDTAds> Pictures => tables.Get<LoadingPictureInfo>().Datas;

    [Handles(CSMsgID.REQ_INCREASE_AD_SHOW_COUNT)]
    private CSRspIncAdShowCount CountShowing(Player player, CSReqIncAdShowCount request)
    {
        uint id = Refuse.IfMissing(Pictures.FirstOrDefault(picture => picture.Id == request.Id)).Id;
        Dictionary<uint, uint> counts = player.Get<Showings>().Counts;
        counts[id] = counts.GetValueOrDefault(id) + 1;
        return new() { Count = counts[id] };
    }

    [Hears]
    private void Offer(Player player, LoggingIn login) => login.Answer.Ads = new CSDTAdsInfo
    {
        Data =
        {
            Pictures.Select(picture => new CSDTAds(picture) { ShowCount = player.Get<Showings>().Counts.GetValueOrDefault(picture.Id) }),
        },
    };

    [Stored("loading-pictures")]
    private sealed class Showings
    {
        public Dictionary<uint, uint> Counts { get; } = [];
    }
}
