using Engine;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A ring of eight things that may be in a parcel, round which a light runs until it stops on the one that the server has drawn.</summary>
public sealed class GiftItemRandomCtrl(SceneObject selfTran) : INUICtrl
{
    public const int GiftItemMax = 8;

    /// <summary>Seconds for a step at full speed.</summary>
    const float StepDuring = 0.1f;

    /// <summary>Seconds until the light may slow down.</summary>
    const float StableDuring = 3;

    /// <summary>How many cells before its goal it does.</summary>
    const int ReduceDistance = 6;

    readonly List<GiftItemCtrl> _GiftItemList = [];
    List<ProtoBaseItem> _ItemIdList = [];
    int _TargetIndex = -1;
    int _MoveIndex;
    double _LastMoveTime;
    double _BeginMoveTime;
    bool isSlow;

    public bool IsGambalingDone => _TargetIndex < 0;

    /// <summary>Cells for which there is no reward stay empty.</summary>
    public void InitAwards(List<ProtoBaseItem> items)
    {
        _ItemIdList = items;
        _GiftItemList.Clear();
        for (var i = 0; i < GiftItemMax; i++)
            _GiftItemList.Add(new GiftItemCtrl(selfTran.Find($"NpcGiftItem{i + 1}")!, items.ElementAtOrDefault(i) ?? new ProtoBaseItem()));
    }

    public void BeginGambaling(int targetIndex, List<ProtoBaseItem> items)
    {
        InitAwards(items);
        ShowGiftRandom(true);
        _TargetIndex = targetIndex;
        _MoveIndex = 0;
        isSlow = false;
        _LastMoveTime = _BeginMoveTime = Time.Real;
    }

    /// <summary>Shows how an earlier draw has ended.</summary>
    public void GambalingResult(List<ProtoBaseItem>? items, bool isRecieveAward, int awardIndex)
    {
        if (items is null)
            return;

        InitAwards(items);
        if (isRecieveAward)
            _GiftItemList.ElementAtOrDefault(awardIndex)?.SetObtainTxt();
        else
            _GiftItemList.ElementAtOrDefault(awardIndex)?.SetHighLightState(true);
    }

    public void ShowGiftRandom(bool isShown) => selfTran.SetActive(isShown);

    public void ObtainAward(int awardId) => _GiftItemList.ForEach(cell => cell.SetObtainTxt(awardId));

    /// <summary>Whether the light slows down at a cell.</summary>
    public bool Distance2Target(int moveIndex) =>
        (moveIndex == 1 && _TargetIndex == 0)
            || _TargetIndex == (moveIndex + ReduceDistance < GiftItemMax ? moveIndex + ReduceDistance : moveIndex - 1);

    public void EndGambaling()
    {
        var won = _ItemIdList.ElementAtOrDefault(_TargetIndex);
        _TargetIndex = -1;
        if (won is not null)
            Post(UIMsg.MsgCode.EndGambaling, won.itemId);
    }

    public void OnUpdate()
    {
        if (IsGambalingDone || Time.Real - _LastMoveTime <= (isSlow ? StepDuring * 2 : StepDuring))
            return;

        _LastMoveTime = Time.Real;
        for (var i = 0; i < GiftItemMax; i++)
            _GiftItemList[i].SetHighLightState(i == _MoveIndex);
        isSlow |= Time.Real - _BeginMoveTime > StableDuring && Distance2Target(_MoveIndex);
        if (isSlow && _MoveIndex == _TargetIndex)
            EndGambaling();
        _MoveIndex = (_MoveIndex + 1) % GiftItemMax;
    }
}
