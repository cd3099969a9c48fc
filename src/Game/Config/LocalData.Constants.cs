/*
 * Gathers the fixed numbers and colours that LocalData offers beside its loaded tables. None of
 * them depends on a load, so they hold the same values before, during and after one. The numbers
 * and two of the colours belong to the type, while the name label colours belong to each store.
 */
using Engine;

namespace Zell.GameData;

partial class LocalData
{
    /// <summary>
    /// The compiler copies a const into the code that uses it, so an assembly that refers to it
    /// must be rebuilt after a change.
    /// </summary>
    public const int CurProtocolVer = 1000;
    public const float PlayerHeadBarHeightOffset = 0.1f;
    public const float EquipDurableDamage_Warning = 0.3f;
    public const float DefaultMinSoundDistance = 20;
    /// <summary>
    /// The lower of two steps: 0.3 lies under the 0.6 of MiddleWarning, as 100 for yellow lies
    /// under 300 for red.
    /// </summary>
    public const float LowerWarning = 0.3f;
    public const float MiddleWarning = 0.6f;
    public const int PollutionYellowWarning = 100;
    public const int PollutionRedWarning = 300;
    public const int BuildBoxTitleMax = 8;
    public const int PlayerNameMax = 14;
    public const int ClanNameMax = 14;
    public const int ClanNoticeMax = 600;
    public const int ChatMsgMax = 140;
    public const int UnitedNationId = 9;
    public const float DeadMonsterActiveRange = 1;
    public const float MinAutoTargetHpPercent = 0.2f;
    public const float MainPlayerEyeSight = 1900;
    public const float TargetUpdateInterval = 0.5f;
    public const float DamageOverlayLowHPRate = 0.3f;
    public const float VisibleQuadCellSize = 20;
    public const int DefaultHomeMapId = 90;
    public const int NarrateGuideMapId = 21000;
    public const float MaxHeartBeatWaitTime = 125;
    public const float HeartBeatPingDuration = 5;
    public const float BattleHeartbeatDuration = 2;
    public const float HeartBeatWarningTime = 5;
    public const float MaxNetWaitTime = 15;
    public const float MaxPingTime = 0.46f;
    public const float MaxFrameTime = 0.033f;
    /// <summary>
    /// EnergyLow is 1 both here and in DeadType_BeforeRelive, and Fight and Killed are both 2; only
    /// the latter group has a 0, for None.
    /// </summary>
    public const int CostHpType_EnergyLow = 1;
    public const int CostHpType_Fight = 2;
    public const int DeadType_BeforeRelive_None = 0;
    public const int DeadType_BeforeRelive_EnergyLow = 1;
    public const int DeadType_BeforeRelive_Killed = 2;
    public const int MountId_Bike = 4325;
    public const int MountId_Car = 4247;
    public const int MountId_Airplane = 4305;
    public const int RoleType_Girl = 2;
    public const int RoleType_Boy = 1;
    public const int DamageDebuff = 11000;

    /// <summary>
    /// These are made at run time and so can't be const; static readonly lets them be read without
    /// a store.
    /// </summary>
    public static readonly Color EquipDurabilityOrange = new(0.79f, 0.47f, 0.21f);
    public static readonly Color EquipDurabilityRed = new(0.5f, 0.21f, 0.21f);

    /// <summary>
    /// Instance fields, reached through LocalData.Instance; a new store makes them again with the
    /// same values.
    /// </summary>
    public readonly Color NameLabelRed = new(0.97f, 0.25f, 0.2f);
    public readonly Color NameLabelPurple = new(1, 0.45f, 0.93f);
    public readonly Color NameLabelGreen = new(0.66f, 0.96f, 0.15f);
    public readonly Color NameLabelYellow = new(1, 0.89f, 0.33f);
    public readonly Color NameLabelBlue = new(0, 0.78f, 1);
}
