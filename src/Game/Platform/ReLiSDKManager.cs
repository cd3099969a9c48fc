namespace SDK;

/// <summary>Tells the attribution service from where players come and what they pay.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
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
