/*
 * Builds the reports on arrivals and payments and hands them to the attribution service. Init has
 * to come first, as Report drops everything until it has been called with open set. Register and
 * Login also need an account name, while logouts and payments need only that switch.
 */
using Engine;
using Zell.GameData;

namespace SDK;

/// <summary>Tells the attribution service from where players come and what they pay. While that is off, nothing is told.</summary>
public sealed class ReLiSDKManager : Singleton<ReLiSDKManager>
{
    const string PayType = "Unkonw";

    bool mSDKOpen;

    static AttributionService Service => AttributionService.Current;

    /// <summary>Null while there is none to speak of.</summary>
    string? Account => mSDKOpen && NetData.Instance.LoginInfo?.AccName is { Length: > 0 } name and not "0" ? name : null;

    public void Init(bool open)
    {
        mSDKOpen = open;
        var config = World.Current.Get<PlatformConfig>();
        Service.AppId = config.AttributionAppId;
        Service.UserId = config.AttributionUserId;
        // Copied once, so a ChannelId set after Init does not reach the service's Channel;
        // ReportArrival reads the id anew each time.
        Service.Channel = SdkMgr.Instance.ChannelId;
    }

    public void Register()
    {
        // Account is null when the reports are off, nobody has logged in, or the name is empty or
        // "0".
        if (Account is not null)
            ReportArrival("register");
    }

    public void Login()
    {
        if (Account is not { } account)
            return;

        // Set before the report, so that the service already knows the account when the login
        // arrives.
        Service.AccountId = account;
        ReportArrival("login");
    }

    public void LogOut() => Report("logout", []);

    public void AnalyzePayOrder(string orderId, string currency, float amount, string status) => Report("order", new()
    {
        ["order_id"] = orderId,
        ["amount"] = amount,
        ["currency"] = currency,
        ["pay_type"] = PayType,
        ["status"] = status,
    });

    public void AnalyzeBuy(string orderId, string currency, float amount, string goodsId, string subject, bool isPaid, string reason) =>
        Report("purchase", new()
        {
            ["product_name"] = subject,
            ["product_id"] = goodsId,
            ["quantity"] = 1,
            ["currency"] = currency,
            ["order_id"] = orderId,
            ["fail_reason"] = reason,
            ["is_paid"] = isPaid,
            ["pay_type"] = PayType,
            ["amount"] = amount,
        });

    public string GetDeviceId() => Device.Current.Id;

    void ReportArrival(string name) => Report(name, new() { ["type"] = SdkMgr.Instance.ChannelId, ["status"] = "success" });

    void Report(string name, Dictionary<string, object> values)
    {
        // The one check that covers logouts and payments, whose methods call this without asking
        // first.
        if (mSDKOpen)
            Service.Report(name, values);
    }
}
