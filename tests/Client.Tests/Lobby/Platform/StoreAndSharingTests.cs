/*
 * Covers the texts of prices, the sharing of pictures and the drawing of QR codes. Host messages
 * come from a ScriptedHost where a test needs them, and the shared picture is looked for on disk,
 * where the desktop host has put it.
 */
namespace Vexmoor.Client.Tests;

public sealed class StoreAndSharingTests : ClientTest
{
    /// <summary>
    /// Prices come in hundredths: 499 is 4.99, and 100 is 1 without decimals. 129900001 has more
    /// digits than a float can hold, so its last cent shows whether the sum is exact. An unknown
    /// currency gives no text.
    /// </summary>
    [Theory]
    [InlineData(CURRENCYTYPE.CURRENCY_DOLLAR, 499u, "USD4.99")]
    [InlineData(CURRENCYTYPE.CURRENCY_RMB, 100u, "CNY1")]
    [InlineData(CURRENCYTYPE.CURRENCY_INDONESIAN_RUPIAH, 129900001u, "IDR1299000.01")]
    [InlineData((CURRENCYTYPE)9, 100u, "")]
    public void PricesAreExact(CURRENCYTYPE unit, uint price, string text) => Assert.Equal(text, ShopMgr.GetUnitStrByUnit(unit, price));

    [Fact]
    public void TheStoresOwnPriceReplacesTheTables()
    {
        var host = new ScriptedHost();
        List<ChargeData> packs = ShopMgr.Instance.GetChargeDatas(isForStore: true);
        host.Send("onQuerySkusDone", """{"vexmoor.donuts_60": "0,99 €"}""");
        // The host names a price for the first pack only, so the second keeps that of the table.
        // The packs were fetched before the message, so the price is looked up when asked for.
        Assert.Equal(["0,99 €", "USD4.99"], packs.Take(2).Select(ShopMgr.Instance.GetChannelInfoByChargeData));
        Assert.All(packs, pack => Assert.Equal(CHARGETYPE.CHARGE_COMMON, pack.Type));
    }

    [Fact]
    public void ASharedPictureIsSavedAndThePlayerIsToldWhere()
    {
        ShareState? result = null;
        ShareMgr.Instance.ShareBackDlg += (state, _) => result = state;
        SharePlatform platform = ShareMgr.Instance.GetSharePlatforms(eShareType.PlayerInfo).Single();
        Assert.Equal(ShareMgr.SharedByHost, ShareMgr.Instance.ShareGeneralImage(platform));
        Frames();

        string file = Directory.GetFiles(Folders.Pictures).Single();
        Assert.Equal((ShareState.Success, (1334, 750)), (result!.Value, Texture2D.SizeOf(File.ReadAllBytes(file))!.Value));
        Assert.Contains(file, Driver.Read("UIPopupDialog"));
        Assert.Equal(ShareMgr.CannotShare, ShareMgr.Instance.ShareImage(SharePlatform.Facebook, file));
    }

    [Fact]
    public void TheQrCodeStandsUprightInAQuietZoneOfOneModule()
    {
        // Seven letters at the highest correction level make the smallest code, of 21 modules.
        Texture2D code = ShareMgr.GenerateQRCode("vexmoor", side: 23)!;
        // Texture rows count from the bottom, so y is turned round to read from the top. At 23
        // pixels, 21 modules and two margins, each module is one pixel.
        string Row(int y) => string.Concat(Enumerable.Range(0, 23).Select(x => code.GetPixel(x, 22 - y).R < 0.5f ? '#' : '.'));
        Assert.Equal(new string('.', 23), Row(0));
        Assert.Matches(@"^\.#######\..{5}\.#######\.$", Row(1));
        // The middle of the lower left finder pattern. It is missing there if the code is
        // mirrored, as only three corners have one.
        Assert.StartsWith(".#.###.#.", Row(18));
        Assert.Null(ShareMgr.GenerateQRCode("", 256));
    }
}
