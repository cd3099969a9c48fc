using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The badge of a nation that the player has not opened: locked below a level, and from there on opened by a click.</summary>
public sealed class NationStateCtrl
{
    const float OpenTime = 1.1f;

    readonly SceneObject _SelfTran;
    readonly SceneObject _LockIcon;
    readonly SceneObject _UnlockIcon;
    readonly Label _NationName;
    readonly int _NationId;
    readonly int _UnlockLv;
    SceneObject? _UnlockEffect;
    SceneObject? _OpenEffect;
    float _FinishDelta;

    public NationStateCtrl(SceneObject root, int nationId, string name, int unlockLv)
    {
        _SelfTran = root;
        _NationId = nationId;
        _UnlockLv = unlockLv;
        _LockIcon = root.Find<Sprite>("LockIcon").Object;
        _UnlockIcon = root.Find<Sprite>("UnlockIcon").Object;
        _NationName = root.Find<Label>("NationName");
        _NationName.Text = $"{LocalData.Instance.LanguageParseData.GetStringFromNowLanguage(name)}: {LevelTexts.Of(unlockLv)}";
    }

    /// <summary>The nation is open, and its badge gone.</summary>
    public bool IsUnlock { get; private set; }

    /// <summary>The player's level is high enough.</summary>
    public bool IsInReach => NetData.Instance.MainPlayerData?.Level >= _UnlockLv;

    public void NationLock()
    {
        _LockIcon.SetActive(true);
        _UnlockIcon.SetActive(false);
    }

    public void NationUnlock()
    {
        _LockIcon.SetActive(false);
        _UnlockIcon.SetActive(true);
        _UnlockEffect ??= UIUtiliy.Make(PathDef.GlobalMap.UnLockEffect, _SelfTran);
    }

    /// <summary>Tells about the nation, and begins to open it unless that has begun.</summary>
    public void NationClick()
    {
        Post(UIMsg.MsgCode.DisplayNationInfo, _NationId);
        if (!IsInReach || IsUnlock || _OpenEffect is not null)
            return;

        DropUnlockEffect();
        _OpenEffect = UIUtiliy.Make(PathDef.GlobalMap.LockOpenEffect, _SelfTran);
    }

    public void DoUpdate()
    {
        if (_OpenEffect is null)
            return;

        _FinishDelta += Time.Delta;
        if (_FinishDelta < OpenTime)
            return;

        _OpenEffect.Destroy();
        _OpenEffect = null;
        _FinishDelta = 0;
        NetworkManager.Instance.MapProxy?.ProtoWorldUnlockNationRequest(new() { nationId = _NationId });
    }

    public void Hide()
    {
        _LockIcon.SetActive(false);
        _UnlockIcon.SetActive(false);
        _NationName.Object.SetActive(false);
        _SelfTran.Find("Bg")!.SetActive(false);
        DropUnlockEffect();
        IsUnlock = true;
    }

    void DropUnlockEffect()
    {
        _UnlockEffect?.Destroy();
        _UnlockEffect = null;
    }
}
