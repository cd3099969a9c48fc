using Engine;
using Zell.Network;

namespace Zell.GameData;

partial class MainPlayerInfo
{
    int mSvrStaminaCD;
    double mfSvrStaminaCDRecvTime = double.MinValue;
    bool mbStaminaInfoReqSent;
    int mSvrStaminaBoughtCount;
    DateTime mSvrStaminaBoughtCountUpdateTime = GlobalDate.Now;

    /// <summary>Seconds until the player regains a point of stamina.</summary>
    public int StaminaCD => (int)Math.Max(0, Math.Ceiling(mfSvrStaminaCDRecvTime - Time.Real + mSvrStaminaCD));

    public bool IsMaxStamina => CurStamina >= csvData.iMaxStamina;

    /// <summary>How often the player has bought stamina today.</summary>
    public int PowerBoughtCount => GlobalDate.Now.Date == mSvrStaminaBoughtCountUpdateTime.Date ? mSvrStaminaBoughtCount : 0;

    public int BuyPowerNeedGold => PowerBoughtCount switch
    {
        0 => Tables.Globals.FirstBuyPowerNeedGod,
        1 => Tables.Globals.SecondBuyPowerNeedGod,
        2 => Tables.Globals.ThirdBuyPowerNeedGod,
        _ => Tables.Globals.FourthBuyPowerNeedGod,
    };

    public void SetCurStamina(int val)
    {
        CurStamina = Math.Max(0, val);
        if (IsMaxStamina)
            mSvrStaminaCD = 0;
    }

    /// <param name="val">The stamina.</param>
    /// <param name="nextRefreshTime">Seconds until there is more.</param>
    public void OnPhysicalPowerInfo(int val, int nextRefreshTime)
    {
        CurStamina = Math.Max(0, val);
        mSvrStaminaCD = nextRefreshTime;
        mfSvrStaminaCDRecvTime = Time.Real;
        mbStaminaInfoReqSent = false;
    }

    /// <summary>Asks the server for the stamina as soon as there should be more.</summary>
    public void OnSceneUpdate()
    {
        if (mbStaminaInfoReqSent || IsMaxStamina || StaminaCD > 0)
            return;

        mbStaminaInfoReqSent = true;
        NetworkManager.Instance.MapProxy?.ProtoPhysicalPowerInfoRequest(new());
    }

    /// <summary>Counts a purchase. Each day begins anew.</summary>
    public void PostBoughtStamina()
    {
        mSvrStaminaBoughtCount = PowerBoughtCount + 1;
        mSvrStaminaBoughtCountUpdateTime = GlobalDate.Now;
    }
}
