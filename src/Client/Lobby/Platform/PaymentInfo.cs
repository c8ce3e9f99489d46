namespace Vexmoor.Client;

public enum PayPhase
{
    Start,
    QuerySkus,
    KeepOnline,
    GenerateOrder,
    Paying,
    PayFinish,
    WaitDeliver,
    Finish,
}

/// <summary>One purchase, from the tap to the delivery.</summary>
public sealed class PaymentInfo
{
    /// <summary>On the 12-hour clock: the host signs this very text.</summary>
    public required string OrderTime { get; init; }

    /// <summary>In hundredths of the currency.</summary>
    public required string Amount { get; init; }

    /// <summary>The row of the charge table.</summary>
    public required uint ProductId { get; init; }

    public required string ProductName { get; init; }

    public required string ProductCnt { get; init; }

    /// <summary>The product's id in the store.</summary>
    public required string ChannelCfg { get; init; }

    public PayPhase Phase { get; set; }

    /// <summary>The server's order id; empty until it has answered.</summary>
    public string OrderName { get; set; } = "";

    public string CallbackUrl { get; set; } = "";

    /// <summary>From the server, for the host.</summary>
    public string PayInfo { get; set; } = "";

    public PayResult PayResult { get; set; }

    public string PayResultParam { get; set; } = "";
}
