using System.Numerics;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MonsterComponent
{
    /// <summary>The monster walks in a home whose buildings may hurt it.</summary>
    protected virtual bool NeedCheckHomeBuild =>
        IsAlive && HomeSceneContainer.Ground is not null && HomeSceneContainer.NetBuildings.Count > 0;

    /// <summary>Shows that a building has hurt the monster, and tells the server, which takes the hit points.</summary>
    public void SendAttackedByHomeBuild(int damage, long buildSrl)
    {
        WyxGameService.messageBus.Post(BuffManager.CreateDamageDisplay(this, damage, UIFloatTextMsg.EUITextMsgCode.Damage));
        BuffMgr?.AddBuffDirectly(LocalData.DamageDebuff, Position);
        var request = new ProtoHomeBuildAttackMonsterRequest { resId = MapUnit?.ResSrl ?? 0, buildSrl = buildSrl };
        request.pos.AddRange([(int)Position.X, (int)Position.Z]);
        NetworkManager.Instance.MapProxy?.ProtoHomeBuildAttackMonsterRequest(request);
    }

    protected override void InnerUpdatePosition(Vector3 position)
    {
        base.InnerUpdatePosition(position);
        if (IsAlive && !isMakingRoom && NeedCheckHomeBuild
            && HomeSceneContainer.Ground?.GetCell(position, out var isOutside) is { } cell && !isOutside
            && HomeSceneContainer.NetBuildings.TryGetValue(cell.UtilSrl, out var building) && SetOff(building) is { } damage)
            SendAttackedByHomeBuild(damage, building.BuildSrl);
    }

    /// <summary>What a building does to the monster that has walked into it; null for nothing.</summary>
    int? SetOff(HomeNetBuildProp building)
    {
        switch (building.BuildInfo)
        {
            case NetHomeBuildTrap { IsBroken: false } trap:
                trap.OnTrapped();
                PlaceSound.Play(PlaceSound.Trap, Position);
                HomeSceneContainer.UpdateBuildState(building.BuildSrl);
                return trap.Attack;
            case NetHomeBuildFence { CurHp: > 0, IsAggresive: true } fence
                when SceneUnitContainer.GetUnit<HomeUnitFence>(building.UnitSrl) is { } unit
                && unit.IsInRange(Position, myProperty!.ColliderRadius):
                fence.OnDamaged();
                unit.ShowBlow();
                HomeSceneContainer.UpdateBuildState(building.BuildSrl);
                if (fence.IsBroken)
                    NetData.Instance.ZWaveContext?.ZombieWaveAttackBuild(new() { buildSrl = building.BuildSrl });
                return fence.Attack;
            case NetHomeBuildMine mine:
                SceneUnitContainer.GetUnit<HomeUnitMine>(building.UnitSrl)?.SetBlast();
                NetData.Instance.HomeData?.DelBuilding(building.BuildSrl);
                HomeSceneContainer.DelBuild(building.BuildSrl);
                return mine.Attack;
            default:
                return null;
        }
    }
}
