namespace SDK;

/// <summary>Tells the attribution service from where players come and what they pay.</summary>
public sealed partial class ReLiSDKManager : Singleton<ReLiSDKManager>
{
    public void Init(bool open)
    {
    }

    public void Register()
    {
    }

    public void Login()
    {
    }

    public void LogOut()
    {
    }

    public void AnalyzePayOrder(string orderId, string currency, float amount, string status)
    {
    }

    public void AnalyzeBuy(string orderId, string currency, float amount, string goodsId, string subject, bool isPaid, string reason)
    {
    }
}
