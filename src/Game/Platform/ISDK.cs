namespace SDK;

/// <summary>The bridge to a platform.</summary>
public interface ISDK
{
    /// <summary>Takes an answer of the platform, a JSON object.</summary>
    void AnalysisSdkMsg(string msg);
}
