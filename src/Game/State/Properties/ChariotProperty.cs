using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>A vehicle, or one that the player could build.</summary>
public sealed class ChariotProperty : CPropertyBase, IReference
{
    const float Sight = 10;

    static readonly CSVCarInfo noCar = new();

    int mnUnitSrl;

    /// <summary>An empty row as long as there is no vehicle.</summary>
    public CSVCarInfo Data { get; private set; } = noCar;

    /// <summary>Null for a vehicle that isn't built.</summary>
    public ProtoHomeCar? ProtoData { get; private set; }

    public bool IsFake { get; private set; }

    public NetInvenBox ItemBox { get; private set; } = new(0);

    public List<ProtoHomeCarPart> PartsLst { get; } = [];

    public override int Country => 0;

    public override string Name => ProtoData?.carName is { Length: > 0 } name ? name : Data.sName;

    public override EFaction Faction => EFaction.Car;

    public override float CombatSight => Sight;

    public override int UnitSrl => mnUnitSrl;

    /// <summary>The building in which the vehicle stands; 0 for one that isn't built.</summary>
    public long GarageSrl => ProtoData?.buildSrl ?? 0;

    /// <summary>How many cells of the luggage can be used.</summary>
    public int Cells => VehicleRules.Cells(Data, Parts, Tables.Globals.CarMaxGridNum);

    /// <summary>By how much its parts multiply its power.</summary>
    public float Boost { get; private set; } = 1;

    /// <summary>It has to be mended before anybody drives it.</summary>
    public bool IsWrecked => ProtoData is { hp: < 1 } or { durability: 0 };

    /// <summary>Litres.</summary>
    public int Tank => ProtoData?.oil ?? 0;

    public int MostInTank => VehicleRules.OfLevel(Data.iListOilMax, Level);

    /// <summary>The rows of the parts that are fitted.</summary>
    public IEnumerable<CSVCarPart> Parts =>
        PartsLst.Where(slot => slot.isLock).Select(slot => Tables.CarParts.GetValueOrDefault(slot.itemId)).OfType<CSVCarPart>();

    static LocalData Tables => LocalData.Instance;

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    public override void UpdateFaction()
    {
    }

    public void Refresh(ProtoHomeCar car)
    {
        if (!FindCar(car.id))
            return;

        ProtoData = car;
        IsFake = false;
        if (!FindModel())
            return;

        PartsLst.Clear();
        PartsLst.AddRange(car.parts);
        TakeLuggage(car.items);
        RefreshAttr();
    }

    /// <summary>Shows a vehicle that isn't built.</summary>
    public void Refresh(int id) => IsFake = FindCar(id) && FindModel();

    public void RefreshParts(ProtoHomeCarPart part)
    {
        for (var i = 0; i < PartsLst.Count; i++)
        {
            if (PartsLst[i].position == part.position)
                PartsLst[i] = part;
        }

        RefreshAttr();
    }

    /// <summary>Takes the values of the vehicle's level. Parts add to its defence, but not to its hit points.</summary>
    public void RefreshAttr()
    {
        if (ProtoData is null)
            return;

        Level = ProtoData.level;
        CurHP = ProtoData.hp;
        Boost = VehicleRules.Boost(Parts);
        Attr[EAttrType.Def] = VehicleRules.OfLevel(Data.fListDefense, Level) + GetPartAttr()[EAttrType.Def];
        Attr.MaxHP = VehicleRules.OfLevel(Data.iListHpMax, Level);
    }

    /// <summary>What the fitted parts have of life and defence together.</summary>
    public CharacterAttribute GetPartAttr() =>
        new() { MaxHP = Parts.Sum(part => (int)part.fAccLife), [EAttrType.Def] = Parts.Sum(part => (int)part.fAccDef) };

    public void LinkUnit(int srl) => mnUnitSrl = srl;

    /// <summary>Reports what the monsters of the map do to the vehicle.</summary>
    public override void OnDamage(int damage, int atker, int skillId, bool bSneak, int bulletId)
    {
        if (SceneUnitContainer.GetUnit(atker) is not ICharacterUnit { CProperty: FarmNetMonsterProperty monster })
            return;

        Server?.ProtoMapPlayerAttackedRequest(new()
        {
            resId = monster.ResSrl,
            skillId = skillId,
            bulletId = bulletId,
            buildSrl = GarageSrl,
        });
    }

    public override void OnBuffDot(int damage, int buffId) =>
        Server?.ProtoBuffAttackedPlayerRequest(new() { buffId = buffId, buildSrl = GarageSrl });

    public void Clear()
    {
        Data = noCar;
        ProtoData = null;
        mModelCfg = noModel;
    }

    bool FindCar(int id)
    {
        if (Tables.CarInfos.TryGetValue(id, out var row))
        {
            Data = row;
            return true;
        }

        MyLog.Log($"载具表中不存在该载具 {id}");
        return false;
    }

    bool FindModel()
    {
        if (Tables.ModelConfigs.TryGetValue(Data.iModelID, out var row))
        {
            mModelCfg = row;
            return true;
        }

        MyLog.Log($"模型动作中不存在该载具 {Data.iModelID}");
        return false;
    }

    /// <summary>An order that the player has made, and the server doesn't know yet, is kept.</summary>
    void TakeLuggage(List<ProtoInventoryItem> items)
    {
        if (ItemBox.IsDirty && ItemBox.GetUsedCount() == items.Count
            && items.TrueForAll(item => ItemBox.GetItem<NetItem>(item.itemSrl)?.EquipLoc < Cells))
        {
            ItemBox.UpdateItems(items);
            return;
        }

        ItemBox.ResetMaxCount(Tables.Globals.CarMaxGridNum);
        ItemBox.InitItems(items);
    }
}
