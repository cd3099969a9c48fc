using System.Numerics;

namespace Zell.Character;

/// <summary>A merchant who waits for the player.</summary>
public sealed class MerchantNpcProperty : FriendNpcProperty
{
    const float UsualRange = 1;

    public MerchantNpcProperty(int npcId, Vector3 center, float angle) : base(npcId, null)
    {
        SpawnPos = center;
        FaceAngle = angle;
        CurHP = int.MaxValue;
    }

    public Vector3 SpawnPos { get; set; }

    public long ResSrl { get; set; }

    /// <summary>In degrees.</summary>
    public float FaceAngle { get; set; }

    public string SpeakLine1 => NpcData?.sSpeakLine1 ?? "";

    public string SpeakLine2 => NpcData?.sSpeakLine2 ?? "";

    public string SpeakLine3 => NpcData?.sSpeakLine3 ?? "";

    /// <summary>How near the player must come to trade.</summary>
    public float ActiveRange => NpcData?.fActiveRange ?? UsualRange;

    public string GetNpcLogo() => NpcData?.sNpcLogo ?? "";

    public void OnNetDamaged(int curHp) => SetLimitedHp(curHp);

    /// <summary>Nobody can hurt a merchant.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
    }
}
