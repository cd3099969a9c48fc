using CSV;
using Engine;
using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>A fence, which hurts who leans on it and wears as it does.</summary>
public sealed class NetHomeBuildFence : NetHomeBuildFixable
{
    /// <summary>Seconds between two blows.</summary>
    readonly int mAttackDuration = 1;
    double mfLastAggressiveTime = float.MinValue;

    public NetHomeBuildFence(long srl, CSVHomeBuildModel model, int cellId, int ori) : base(srl, model, cellId, ori)
    {
        var param = ReadParam(3, "家园防护网");
        if (param is [var recipeId, ..])
            ParseRecipes(recipeId);
        Attack = param.ElementAtOrDefault(1);
        if (param is [_, _, var seconds])
            mAttackDuration = seconds;
    }

    public int CurHp { get; private set; }

    public int Attack { get; }

    /// <summary>It is ready for its next blow.</summary>
    public bool IsAggresive => Time.Now - mfLastAggressiveTime > mAttackDuration;

    public override bool Recyclable => CurHp >= ModelData.iMaxHP && base.Recyclable;

    public void InitData(ProtoHomeTrapFunction? info)
    {
        if (info is null)
            return;

        InitItems(info.component);
        Wear(info.hp);
    }

    public void OnDamaged()
    {
        Wear(CurHp - ModelData.iDamgePerAttack);
        mfLastAggressiveTime = Time.Now;
    }

    /// <summary>So many hit points are left.</summary>
    public void Wear(int hp)
    {
        CurHp = Math.Max(hp, 0);
        IsBroken = CurHp < 1;
    }
}
