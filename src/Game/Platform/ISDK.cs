namespace SDK;

/// <summary>The bridge to a platform.</summary>
public interface ISDK
{
    /// <summary>Asks the platform to log the player in; the result comes later as an answer.</summary>
    void Login();

    void Logout();

    /// <summary>Tells the platform that the player has created a role.</summary>
    void CreateRoleUpload();

    /// <summary>Tells the platform about the role before it pays.</summary>
    void PayUpload();

    /// <summary>Starts a payment.</summary>
    /// <param name="order">A <see cref="PayData"/> as JSON.</param>
    void Pay(string order);

    /// <summary>Tells the platform that the player has reached a new level.</summary>
    void LevelUpUpload();

    /// <summary>Takes an answer of the platform, a JSON object.</summary>
    void AnalysisSdkMsg(string msg);

    string GetMac();

    /// <summary>The name of the network's kind.</summary>
    string GetNetwork();
}
