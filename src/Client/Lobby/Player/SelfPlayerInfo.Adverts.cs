namespace Vexmoor.Client;

/// <summary>A picture for the loading screen. Times are the server's.</summary>
/// <param name="Res">The picture's file name.</param>
/// <param name="Limit">How often it may be shown; 0 for no limit.</param>
public sealed record ADSInfo(int Id, string Res, int Limit, long StartTime, long EndTime, ADSPAYTYPE IsPay)
{
    public int ShowCount { get; set; }
}

// The loading screen's pictures, which take turns.
public sealed partial class SelfPlayerInfo
{
    private int _nextAdvert;

    public List<ADSInfo> ADSImageData { get; } = [];

    public bool CheckAdsIsShow(ADSInfo? ads)
    {
        long now = Util.GetSvrUtcTime();
        return ads != null && ads.StartTime < now && now < ads.EndTime && (ads.Limit == 0 || ads.ShowCount < ads.Limit);
    }

    /// <summary>The next one that may be shown, or null.</summary>
    public ADSInfo? GetAdsData()
    {
        for (int tries = 0; tries < ADSImageData.Count; tries++)
        {
            int index = _nextAdvert % ADSImageData.Count;
            _nextAdvert = index + 1;
            if (CheckAdsIsShow(ADSImageData[index]))
            {
                return ADSImageData[index];
            }
        }

        return null;
    }

    /// <summary>Tells the server that it was shown.</summary>
    public void ReqShowAds(ADSInfo? ads)
    {
        if (ads == null || !HallRequest.IsOnline)
        {
            return;
        }

        var shown = new CSReqIncAdShowCount { Id = ads.Id, Type = ADSTYPE.ADSTYPE_PVP_LOADING };
        HallRequest.Send(new(CSMsgID.REQ_INCREASE_AD_SHOW_COUNT) { Req = { IncAdsShowCount = shown } },
            answer => ads.ShowCount = (int?)answer.IncAdsShowCount?.Count ?? ads.ShowCount);
    }

    private void FillAdverts(CSDTAdsInfo? adverts)
    {
        ADSImageData.Clear();
        foreach (CSDTAds ads in adverts?.Data ?? [])
        {
            ADSImageData.Add(new ADSInfo((int)ads.Id, ads.Name, (int)ads.ShowLimit, ads.StartTime, ads.EndTime, ads.IsPay)
            {
                ShowCount = (int)ads.ShowCount,
            });
            if (ads.ShowCount < ads.ShowLimit)
            {
                UINetRawImage.CheckFileInLocal(ads.Name, bDown: true);
            }
        }
    }
}
