
namespace Zell.UI;

/// <summary>What the store shows under one of its tabs.</summary>
interface IStoreContent : INUICtrlMsg
{
    /// <summary>The key of what is said of it over the counter.</summary>
    string Remark { get; }

    /// <summary>Another tab has been chosen.</summary>
    void CloseSelf();
}
