
namespace Zell.UI;

/// <summary>What the store shows under one of its tabs.</summary>
interface IStoreContent : INUICtrlMsg
{
    /// <summary>Another tab has been chosen.</summary>
    void CloseSelf();
}
