/*
 * Implements ISDK for tests that need to see what the game asks of its platform. Put into SdkMgr
 * before the message under test arrives, it keeps the order strings and counts the logins; the
 * queries return false or an empty string.
 */
using SDK;

namespace Game.Tests.Net;

/// <summary>A platform that notes what it is asked for and answers nothing.</summary>
sealed class FakePlatform : ISDK
{
    public List<string> Payments { get; } = [];

    public int Logins { get; private set; }

    public void Login() => Logins++;

    public void Init() { }

    public void Exit() { }

    public void CancelAccount() { }

    public void WxService() { }

    public bool CheckWx() => false;

    public void Pay(string order) => Payments.Add(order);

    public void Logout() { }

    public void CreateRoleUpload() { }

    public void PayUpload() { }

    public void LevelUpUpload() { }

    public void AnalysisSdkMsg(string msg) { }

    public string GetMac() => "";

    public string GetNetwork() => "";
}
