namespace SDK;

/// <summary>The bridge to a platform.</summary>
public interface ISDK
{
    void Init();

    /// <summary>Asks the platform to log the player in; the result comes later as an answer.</summary>
    void Login();

    void Logout();

    /// <summary>Leaves the game through the platform, which ends it.</summary>
    void Exit();

    void CancelAccount();

    /// <summary>Tells the platform about the role before it pays.</summary>
    void PayUpload();

    /// <summary>Tells the platform that the player has reached a new level.</summary>
    void LevelUpUpload();

    /// <summary>Starts a payment.</summary>
    /// <param name="order">A <see cref="PayData"/> as JSON.</param>
    void Pay(string order);

    /// <summary>Tells the platform that the player has created a role.</summary>
    void CreateRoleUpload();

    /// <summary>Takes an answer of the platform, a JSON object.</summary>
    void AnalysisSdkMsg(string msg);

    string GetMac();

    /// <summary>The name of the network's kind.</summary>
    string GetNetwork();

    /// <summary>Opens the platform's customer service.</summary>
    void WxService();

    bool CheckWx();
}
