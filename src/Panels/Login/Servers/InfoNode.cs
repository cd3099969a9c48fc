/*
 * Handles the state and clicks that list entries share, leaving to subclasses what is shown and
 * what choosing means. SetData stores the data, shows the entry unlit and calls Show; a click
 * leads through Select to Choose.
 */
using Engine;
using NetFileUtils;

namespace Zell.UI;

/// <summary>What entries for servers and for roles have in common.</summary>
public abstract class InfoNode<T> : IInfoNode where T : class, IInfoData
{
    readonly SceneObject mLight;
    readonly SceneObject mLastSign;
    Action? mPreClick;

    private protected InfoNode(SceneObject root)
    {
        mUIRoot = root;
        mLight = root.Find<Sprite>("light").Object;
        mLastSign = root.Find<Sprite>("ServerNum").Object;
        mRoleIcon = root.Find<Sprite>("MemberLogo1");
        mServerName = root.Find<Label>("ServerName");
        root.Find<Button>("").Clicked = OnItemClick;
    }

    private protected SceneObject mUIRoot { get; }

    private protected Sprite mRoleIcon { get; }

    private protected Label mServerName { get; }

    private protected T? Data { get; private set; }

    public void SetActive(bool isActive) => mUIRoot.SetActive(isActive);

    public void SetData(IInfoData data, Action preClick)
    {
        // Throws if the list passes another kind of data, so a list and its entries must agree on
        // T.
        Data = (T)data;
        mPreClick = preClick;
        SetActive(true);
        // Entries are reused, so an old highlight has to go; false does not trigger Choose.
        Select(false);
        Show(Data);
    }

    public void Select(bool isSelected)
    {
        mLight.SetActive(isSelected);
        if (isSelected && Data is not null)
            Choose(Data);
    }

    private protected abstract void Show(T data);

    /// <summary>Makes the entry's server the chosen one.</summary>
    private protected abstract void Choose(T data);

    private protected void MarkLast(int serverId) => mLastSign.SetActive(serverId == NetFileMgr.LobbyId);

    void OnItemClick()
    {
        // Has to come first: the list's callback unlights all entries, this one included.
        mPreClick?.Invoke();
        Select(true);
    }
}
