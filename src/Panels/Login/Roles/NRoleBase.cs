using Engine;
using Zell.Character;

namespace Zell.UI;

/// <summary>An entry in the row of roles. What is not chosen lies behind a mask; a tap on it chooses the entry.</summary>
public class NRoleBase
{
    readonly OnClicked? mCallback;
    readonly SceneObject mMask;
    readonly int mnIdx;

    public NRoleBase(SceneObject root, int idx, OnClicked? callback)
    {
        myRoot = root;
        mnIdx = idx;
        mCallback = callback;
        var mask = root.Find<Button>("mask");
        mMask = mask.Object;
        mask.Clicked = OnMaskClicked;
    }

    public delegate void OnClicked(int idx);

    /// <summary>The role that the entry shows; null for a role that isn't known yet.</summary>
    public PlayerProperty? RoleData { get; private set; }

    public SceneObject myRoot { get; }

    public virtual void SetActive(bool isActive) => mMask.SetActive(!isActive);

    public virtual void ResetContent(PlayerProperty? data) => RoleData = data;

    void OnMaskClicked() => mCallback?.Invoke(mnIdx);
}
