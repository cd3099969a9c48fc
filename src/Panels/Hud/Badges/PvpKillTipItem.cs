using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>One line of the list of kills. It leaves by itself.</summary>
public sealed class PvpKillTipItem : Component
{
    const float ShowSeconds = 5;

    Action<PvpKillTipItem>? CallBack;
    Vector3 rPos;
    double mShowTime = double.MaxValue;

    /// <summary>The line is idle.</summary>
    public bool IsInit { get; private set; } = true;

    /// <summary>Takes its place as the one to come back to. The creation step would come too late while the display is hidden.</summary>
    public void Bind(Action<PvpKillTipItem> hidden)
    {
        CallBack = hidden;
        rPos = Transform.LocalPosition;
    }

    public void InitData(PvpKillData data)
    {
        var weapon = LocalData.Instance.Weapon.GetValueOrDefault(data.WeaponId)?.Raw;
        var slain = Object.Find<Label>("bg/The Killed");
        Object.Find<Label>("bg/Killer").Plain = data.NameKiller;
        slain.Plain = data.NameSlain;
        slain.Enabled = weapon is not null;
        Object.Find<Sprite>("bg/Gun").Enabled = weapon is { iWeaponType: not 0 };
        Object.Find<Sprite>("bg/Knife").Enabled = weapon is { iWeaponType: 0 };
        Object.Find<Sprite>("bg/Kill").Enabled = weapon is null;
        IsInit = false;
        mShowTime = Time.Real;
        Object.SetActive(true);
    }

    /// <summary>Makes room for a newer line.</summary>
    public void ChangePos() => Transform.LocalPosition += new Vector3(0, Object.Find<Sprite>("bg").Height, 0);

    public void ResetPos()
    {
        Transform.LocalPosition = rPos;
        Object.Find<TweenPosition>("bg").ResetToBeginning();
        Object.SetActive(false);
        IsInit = true;
        CallBack?.Invoke(this);
    }

    public void PlayAnim() => Object.Find<TweenPosition>("bg").PlayForward();

    protected override void OnFrame()
    {
        if (!IsInit && Time.Real - mShowTime > ShowSeconds)
            ResetPos();
    }
}
