namespace Zell.Network;

/// <summary>What a panel wants done once its application was answered.</summary>
public interface UIApplayCallBack
{
    void CallBackFunction();
}
