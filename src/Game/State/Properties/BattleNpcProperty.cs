/*
 * Builds a hostile person from three table rows found one after another: generator, character and
 * model. Name and country are computed from the server's serial, so they need no storage. Hits and
 * buff damage are sent to the server and change nothing here; OnNetDamaged then brings the new hit
 * points back. What is worn counts towards the attributes through RefreshAttr, and OnRipOffItem
 * empties the slots.
 */
using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A hostile person, dressed like a player. The server keeps the hit points.</summary>
public sealed class BattleNpcProperty : PlayerPropertyCfg, IAIData
{
    /// <summary>Serials that follow one another come from one country.</summary>
    const int Neighbours = 7;

    readonly string msName = "";
    readonly int mnCountry;

    /// <param name="proto">The server's record.</param>
    /// <param name="curHp">The hit points.</param>
    /// <param name="resID">The server's serial.</param>
    /// <param name="bagItems">What the person still has to wear; null for everything.</param>
    public BattleNpcProperty(ProtoMapResource proto, int curHp, long resID, List<ProtoInventoryItem>? bagItems)
    {
        var tables = LocalData.Instance;
        var id = proto.resDataId;
        // Each failed lookup logs and ends the constructor, and what was set before it stays. A
        // missing model, for instance, leaves name, country and level in place but sets no
        // attributes.
        if (Find(tables.BattleNPCGenerator, id, "BattleNpc生成器不存在, id：", id) is not { } row)
            return;

        NpcData = row;
        if (Find(tables.DefaultCharacters, row.iRoleType, "BattleNpc的角色数据不存在, id：", id) is not { } character)
            return;

        msName = GenName(resID);
        mnCountry = GenCounty(resID);
        Level = 1;
        ResId = resID;
        HasRobbed = proto.hasRobbed;
        // These rows are optional: a missing one gives null without a log entry, and CombatSight
        // is then 0.
        aiData = tables.MonsterAI.GetValueOrDefault(row.iMonsterAI);
        mHairColor = tables.HairColor.GetValueOrDefault(row.iHairColorID);
        mHairStyle = tables.HairStyle.GetValueOrDefault(row.iHairID);
        mBodyColor = tables.BodyColor.GetValueOrDefault(row.iBodyColorID);
        csvData = character;
        if (Find(tables.ModelConfigs, character.iConfigID, "BattleNpc的模型数据不存在, id：", id) is not { } model)
            return;

        mModelCfg = model;
        // Keeps the table's items that the bag still holds. With "101;102;103" in the table and
        // only 102 in the bag, 102 is worn; an empty bag, unlike null, leaves nothing.
        ParseWearing([.. ReadIds(row.sWearEquips).Where(item => bagItems is null || bagItems.Exists(owned => owned.itemId == item))]);
        // The server may report more than the table allows. With 100 in the table and 150 reported
        // the limit becomes 150, so a later 120 from OnNetDamaged isn't cut to 100.
        Attr.MaxHP = Math.Max(character.iMaxHP, curHp);
        Attr[EAttrType.Atk] = character.iBaseDamage;
        Attr[EAttrType.Def] = character.iBaseArmor;
        Attr.MoveSpeed = character.fBaseMoveSpeed;
        CurHP = curHp;
        // Must follow the base values above, because it adds to them.
        RefreshAttr();
    }

    public override int Country => mnCountry;

    public override string Name => msName;

    public override EFaction Faction => EFaction.Monster;

    public override int RoleType => NpcData?.iRoleType ?? 0;

    public override List<int> EquipEffectIds => [];

    public override int AtkSkillID => mWeapon?.GetAtkSkillId(RoleType) ?? csvData.iBaseSkill;

    public override float CrawlSpeed => csvData.fCrawlSpeed;

    public override float CombatSight => aiData?.fEyeSight ?? 0;

    public bool IsDone { get; set; }

    /// <summary>The person has been through the player's pockets.</summary>
    public bool HasRobbed { get; }

    public long ResId { get; set; }

    public Vector3 StartPos { get; set; }

    public CSVMonsterAI? aiData { get; set; }

    public Queue<Vector3>? pathNodes => null;

    /// <summary>Null when the tables don't know the person.</summary>
    public CSVBattleNPCGenerator? NpcData { get; }

    /// <summary>
    /// Nothing to work out, since Faction is fixed.
    /// </summary>
    public override void UpdateFaction()
    {
    }

    /// <summary>Adds what is worn to the attributes.</summary>
    public override void RefreshAttr()
    {
        // OfType drops the empty slots. The sums go on top of what Attr already holds: a base
        // defence of 10 with armour of 3 and 2 becomes 15.
        foreach (var item in new[] { mClothe, mHead, mLeg, mFeet }.OfType<CSVEquipment>())
        {
            Attr[EAttrType.Def] += item.iArmor;
            Attr.MoveSpeed += item.fMoveSpeed;
        }

        Attr[EAttrType.Atk] += mWeapon?.Raw.iDamage ?? 0;
    }

    /// <summary>Takes an item off that the player has taken. Answers whether it was worn.</summary>
    public bool OnRipOffItem(int itemId)
    {
        // Tuples compare slot by slot, so the answer is true as soon as one slot has been emptied.
        var before = (mClothe, mHead, mLeg, mFeet, mWeapon);
        mClothe = Keep(mClothe);
        mHead = Keep(mHead);
        mLeg = Keep(mLeg);
        mFeet = Keep(mFeet);
        mWeapon = mWeapon?.Raw.iWeaponID == itemId ? null : mWeapon;
        return before != (mClothe, mHead, mLeg, mFeet, mWeapon);

        // An empty slot stays empty, as null never equals an item's number.
        CSVEquipment? Keep(CSVEquipment? item) => item?.iEquipID == itemId ? null : item;
    }

    public void OnNetDamaged(int curHp)
    {
        SetLimitedHp(curHp);
        PostUpdateHp();
    }

    /// <summary>Reports the hits of the main player and of those who are with him.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        // An attacker who has left the scene is not reported.
        if (SceneUnitContainer.GetUnit(atker) is not ICharacterUnit attacker)
            return;

        // The serial of the server is turned into the scene's own to find the position. If no unit
        // is found, the hit goes out without a place.
        var hit = FighterType.HitOnMap(ResId, SceneUnitContainer.GetUnit(NetUnitMapping.GetUnitSrl(ResId))?.Position);
        if (attacker is MainPlayerComponent player)
            player.AppendMapResAttackRequst(skillId, bSneak, hit, bulletId);
        else
            FighterType.ReportCompany(attacker, skillId, bulletId, hit);
    }

    public override void OnBuffDot(int damage, int buffId) =>
        NetworkManager.Instance.MapProxy?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId, resId = ResId });

    /// <summary>
    /// The row is sought by key, but the log names id, which is the generator's number at each call
    /// here. A missing model is thus logged under the person's generator.
    /// </summary>
    static T? Find<T>(Dictionary<int, T> rows, int key, string missing, int id) where T : class
    {
        if (rows.TryGetValue(key, out var row))
            return row;

        MyLog.LogError(missing + id);
        return null;
    }

    /// <summary>The same serial always has the same name.</summary>
    static string GenName(long resID) => Pick(CSVRandomName.DataList, resID) is { } row ? row.sFirstName + row.sSurname : "";

    /// <summary>
    /// Whole-number division puts seven serials on one row. With 10 rows, 70 to 76 give 10 and so
    /// row 0, while 77 gives 11 and row 1.
    /// </summary>
    static int GenCounty(long resID) => Pick(CSVGlobalMap.DataList, resID / Neighbours)?.iNationID ?? 0;

    /// <summary>
    /// The unsigned remainder can't be negative, so it is a valid index for a negative serial too.
    /// An empty table gives null instead of a division by zero. Rows are taken by position, so a
    /// change in their number or order gives people other names.
    /// </summary>
    static T? Pick<T>(List<T> rows, long number) where T : class => rows.Count == 0 ? null : rows[(int)((ulong)number % (ulong)rows.Count)];

    static IEnumerable<int> ReadIds(string text)
    {
        // Pieces that TryInt refuses are skipped, and the rest keep their order.
        foreach (var piece in text.Split(';'))
        {
            if (Numbers.TryInt(piece, out var id))
                yield return id;
        }
    }
}
