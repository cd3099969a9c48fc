using Engine;
using Zell.Messages;

namespace Zell.UI;

/// <summary>Lets a light run round the ring, slow down and stop on a cell. It goes by real time, a step a frame at most.</summary>
public sealed class LuckyItemRandomCtrl(IReadOnlyList<LuckyItemCtrl> _GiftItemList) : INUICtrl
{
    /// <summary>Seconds of a step at full speed, and how long that speed is kept at least.</summary>
    const double StepDuring = 0.05;
    const double StableDuring = 3;

    /// <summary>So many cells before the target the light slows down; one more when the ring's end lies between.</summary>
    const int ReduceDistance = 6;

    int _TargetIndex;
    int _MoveIndex;
    double _LastMoveTime;
    double _BeginMoveTime;
    bool isSlow;

    public bool IsPlayingAnim { get; private set; }

    int GiftItemMax => _GiftItemList.Count;

    /// <summary>A prize that has no cell is told at once.</summary>
    public void BeginGambaling(int targetIndex)
    {
        if (targetIndex < 0 || targetIndex >= GiftItemMax)
        {
            EndGambaling();
            return;
        }

        IsPlayingAnim = true;
        isSlow = false;
        _TargetIndex = targetIndex;
        _MoveIndex = 0;
        _LastMoveTime = _BeginMoveTime = Time.Real;
        _GiftItemList[0].SetHighLightState(true);
    }

    public void OnUpdate()
    {
        if (!IsPlayingAnim || Time.Real - _LastMoveTime <= (isSlow ? StepDuring * 2 : StepDuring))
            return;

        _LastMoveTime = Time.Real;
        _GiftItemList[(_MoveIndex + GiftItemMax - 1) % GiftItemMax].SetHighLightState(false);
        _GiftItemList[_MoveIndex].SetHighLightState(true);
        isSlow |= Time.Real - _BeginMoveTime > StableDuring && Distance2Target(_MoveIndex);
        if (isSlow && _MoveIndex == _TargetIndex)
            EndGambaling();
        _MoveIndex = (_MoveIndex + 1) % GiftItemMax;
    }

    /// <summary>Whether the light slows down from this cell on. A ring too small for the way slows anywhere.</summary>
    public bool Distance2Target(int moveIndex)
    {
        var ahead = moveIndex + ReduceDistance;
        var last = GiftItemMax - 1;
        return GiftItemMax <= ReduceDistance || (_TargetIndex == 0 && ahead == last)
            || (ahead > last ? ahead - last : ahead) == _TargetIndex;
    }

    void EndGambaling()
    {
        IsPlayingAnim = false;
        Post(UIMsg.MsgCode.RefreshDrawLog);
        Post(UIMsg.MsgCode.EndGambaling);
    }
}
