using Engine;
using Game.ServerCore.pb;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>The player's way from one map to another.</summary>
public sealed class NetPlayerMapState
{
    public const int Mount_Walk = 1;
    public const int Mount_Run = 2;
    public const int Mount_Bike_Walk = 3;
    public const int Mount_Bike_Run = 4;
    public const int Mount_Car = 5;
    public const int Mount_AirPlane = 6;

    /// <summary>The vehicle of the garage.</summary>
    public const int Mount_Van = 7;

    public const int Arrived = 0;
    public const int Walking = 1;

    /// <summary>The player is on the map.</summary>
    public const int ArrivedEnterMap = 2;

    /// <summary>Seconds by which the way takes longer than the server says, so that it agrees when the player arrives.</summary>
    const float Margin = 1;

    double mfMapStateUpdatedTime = double.MinValue;
    int mSvrMoveState;
    float mSvrArriveTime;
    float mfMoveDuration;
    float mfMoveTotalStamina;

    public NetPlayerMapState()
    {
    }

    public NetPlayerMapState(ProtoPlayerMapState proto) => Reset(proto);

    /// <summary>How the player travels; 0 when he doesn't.</summary>
    public int walkType { get; private set; }

    public int fromMapId { get; private set; }

    /// <summary>The player has driven the vehicle of the garage out, or is at home with it.</summary>
    public bool HasVan { get; private set; } = true;

    /// <summary>The map that the player goes to or is on.</summary>
    public int toMapId { get; private set; } = LocalData.DefaultHomeMapId;

    /// <summary>The shared map from which a lost link has put the player ashore; 0 for none. The way back costs nothing.</summary>
    public int LostMapId { get; private set; }

    /// <summary>The player has been told of the way back.</summary>
    public bool IsWayBackOffered { get; set; }

    public int state => mSvrMoveState == Walking && Left <= 0 ? Arrived : mSvrMoveState;

    /// <summary>Seconds until the player arrives.</summary>
    public float ArriveTime => (float)Math.Max(0, Left);

    /// <summary>The share of the way that lies behind the player.</summary>
    public float WalkingRatio => mSvrMoveState == Walking ? MathF.Min(MathF.Max(0, mfMoveDuration - ArriveTime) / Duration, 1) : 0;

    /// <summary>The stamina for which the player arrives at once.</summary>
    public int SpeedUpNeedStamina => mSvrMoveState == Walking ? (int)MathF.Ceiling(mfMoveTotalStamina * ArriveTime / Duration) : 0;

    double Left => mSvrArriveTime - (Time.Real - mfMapStateUpdatedTime);

    float Duration => MathF.Max(mfMoveDuration, 1);

    public void Reset(ProtoPlayerMapState proto)
    {
        walkType = proto.walkType;
        fromMapId = proto.fromMapId;
        toMapId = proto.toMapId;
        HasVan = !proto.leftVan;
        LostMapId = LocalData.Instance.MapConfig.GetValueOrDefault(fromMapId) is { iMapType: MapTypes.FieldSyncMap } ? fromMapId : 0;
        IsWayBackOffered = false;
        mSvrMoveState = proto.state;
        mSvrArriveTime = proto.arriveTime / 1000f + Margin;
        mfMapStateUpdatedTime = Time.Real;
    }

    /// <summary>The player is on a shared map again.</summary>
    public void ForgetLostMap() => LostMapId = 0;

    public void Reset2Home()
    {
        walkType = 0;
        HasVan = true;
        toMapId = LocalData.DefaultHomeMapId;
        mSvrMoveState = ArrivedEnterMap;
        mSvrArriveTime = 0;
    }

    /// <summary>Takes the client's own estimate of the whole way.</summary>
    public void ResumeMove(float duration, float stamina)
    {
        if (mSvrMoveState != Walking || Left <= 0)
            return;

        mfMoveDuration = duration;
        mfMoveTotalStamina = stamina;
    }
}
