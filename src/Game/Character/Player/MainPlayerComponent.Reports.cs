using CSV;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    const int HitsInReport = 21;
    const string MixedHits = "同一帧内的攻击居然属性不同，一帧内处理了多个技能？";

    /// <summary>The hits of this frame, and those for which that report has no room.</summary>
    PendingMapResAttack? mPendingMapAtk, mPendingMapAtkBackUp;

    /// <summary>A shot costs one use, over however many frames its pellets hit.</summary>
    bool hasWornWeapon;

    /// <summary>The server's serial of what the player stands at, if it can be worked on.</summary>
    long? FocusSrl => mCurFocus switch
    {
        GroundAttrs.CellAttr cell => cell.ResSrl,
        RobHomeWall wall => wall.Info.BuildSrl,
        HomeNetBuildProp building => building.BuildSrl,
        _ => null,
    };

    NetWeaponItem? HeldWeapon => myPlayerInfo?.GetEquipSlot(NetEquipmentSlot.weapon)?.WearingItem as NetWeaponItem;

    public override AttackProperty CreateAttackProp()
    {
        var attack = base.CreateAttackProp();
        return FocusSrl is { } srl ? attack with { inMapSrl = srl } : attack;
    }

    /// <summary>A tool has struck a resource, or a wall or a cage of a home.</summary>
    public override void OnLifeSkillAtk(long inMapSrl, int skillId, int bulletId)
    {
        if (mySkillMgr is null || (mCurFocus is GroundAttrs.CellAttr cell && cell.ResSrl != inMapSrl))
            return;

        if (mCurFocus is GroundAttrs.CellAttr && NetData.Instance.FarmMapResource is not null)
        {
            if (FindResource(inMapSrl) is not { CollectData: { } row })
            {
                mySkillMgr.CancelAutoLifeSkill();
                return;
            }

            var hit = new ProtoDungeonHitFighter { fighter = new() { dungeonFighterType = FighterType.RES, dataid = inMapSrl } };
            AppendMapResAttackRequst(row, hit, skillId, bulletId);
        }

        if (NetData.Instance.HomeData is not null && FindBuilding(inMapSrl) is { } building)
            SendLifeAtkHomeUnit(building);
    }

    /// <summary>Adds the stroke of a tool to this frame's report.</summary>
    public void AppendMapResAttackRequst(CSVMapCollectPoint collectData, ProtoDungeonHitFighter atkInfo, int skillId, int bulletId)
    {
        var report = mPendingMapAtk ??= new PendingMapResAttack(collectData);
        if (report.CollectData != collectData)
        {
            MyLog.LogError(MixedHits);
            return;
        }

        report.Request.skillId = skillId;
        report.Request.bulletId = bulletId;
        report.Request.hits.Add(atkInfo);
    }

    /// <summary>Adds a hit of a fight to this frame's report.</summary>
    public void AppendMapResAttackRequst(int skillId, bool bSneak, ProtoDungeonHitFighter atkInfo, int bulletId)
    {
        var request = (mPendingMapAtk ??= new PendingMapResAttack(skillId, bSneak, bulletId)).Request;
        if (request.skillId != skillId || request.isLife)
        {
            MyLog.LogError(MixedHits);
            return;
        }

        // A report is of one kind, but nothing is amiss when a swing from a crouch surprises only some of those whom it hits.
        if (request.isSneak != bSneak)
        {
            Engine.Log.Info(MixedHits);
            return;
        }

        if (request.hits.Count >= HitsInReport)
            request = (mPendingMapAtkBackUp ??= new PendingMapResAttack(skillId, bSneak, bulletId)).Request;
        request.hits.Add(atkInfo);
    }

    /// <summary>Sends the hits of the frame before.</summary>
    public void OnUpdateMapResAttackRequst()
    {
        if (mPendingMapAtk is not { } report)
            return;

        var overflow = mPendingMapAtkBackUp;
        mPendingMapAtk = mPendingMapAtkBackUp = null;
        if (report.CollectData is { } row)
            SendGathering(report.Request, row);
        else
            SendFight(report.Request, overflow?.Request);
    }

    /// <summary>Tells the server of a stroke against a wall or a cage.</summary>
    public void SendLifeAtkHomeUnit(HomeNetBuildProp Info)
    {
        var network = NetworkManager.Instance;
        if (NetHomeBuild.IsWall(Info.ModelData))
        {
            if (myPlayerInfo?.GetLifeWeapon(Info.ModelData.iListUseWeaponId) is not { } tool)
                return;

            var request = new AttackRobberyPlyaerHomeBuildingRequest { skillId = 0, weaponItemSrl = SrlUnlessHeld(tool), isLife = true };
            request.buildSrl.Add(Info.BuildSrl);
            network.Ask<AttackRobberyPlyaerHomeBuildingResponse>(
                new WeaponDurabilityCallback(tool.ItemSrl, true, Info.ModelData.iDurabilityCoefficient),
                server => server.AttackRobberyPlyaerHomeBuildingRequest(request));
        }
        else if (Info.BuildInfo is NetHomeBuildCage cage)
        {
            var count = NetData.Instance.GetStockCount(cage.SlashItem);
            HomeSceneContainer.OnAttackBuild(0, Info.BuildSrl);
            network.Ask<TortureOtherPlayerResponse>(
                new SlashPrizonerCallback(cage.SlashItem, count),
                server => server.TortureOtherPlayerRequest(new() { buildSrl = Info.BuildSrl }));
        }
    }

    public void SlashCagePrisoner(NetHomeBuildCage cage)
    {
        if (FindBuilding(cage.BuildSrl) is not { } building || myPlayerInfo is null)
            return;

        FaceAtOnce(building.Center);
        SkillMgr?.UseSkillGroup(myPlayerInfo.csvData.iSlashSkill);
    }

    static HomeNetBuildProp? FindBuilding(long buildSrl) => HomeSceneContainer.NetBuildings.GetValueOrDefault(buildSrl);

    static void SendWearing(C2SDungeonFightAction request, WeaponDurabilityCallback wear) =>
        NetworkManager.Instance.Ask<ProtoMapResAttackResponse>(wear, server => server.C2SDungeonFightAction(request));

    /// <summary>The server takes the weapon in the hand unless it is told of another.</summary>
    long SrlUnlessHeld(NetWeaponItem tool) => tool == HeldWeapon ? 0 : tool.ItemSrl;

    void SendGathering(C2SDungeonFightAction request, CSVMapCollectPoint row)
    {
        if (myPlayerInfo?.GetLifeWeapon(row.iListUseWeaponId) is not { } tool)
            return;

        request.weaponItemSrl = SrlUnlessHeld(tool);
        SendWearing(request, new WeaponDurabilityCallback(tool.ItemSrl, true, row.iDurabilityCoefficient));
    }

    void SendFight(C2SDungeonFightAction request, C2SDungeonFightAction? overflow)
    {
        var server = NetworkManager.Instance.MapProxy;
        var isOfWeapon = LocalData.Instance.SkillMains.GetValueOrDefault(AtkSkillID)?.iListSubSkills.Contains(request.skillId) == true;
        var wears = isOfWeapon && !hasWornWeapon;
        hasWornWeapon |= wears;
        if (wears && HeldWeapon is { } weapon)
            SendWearing(request, new WeaponDurabilityCallback(weapon.ItemSrl, false, 1));
        else
            server?.C2SDungeonFightAction(request);
        if (overflow is not null)
            server?.C2SDungeonFightAction(overflow);
    }
}
