using CSV;
using Game.ServerCore.pb;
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

    public override string Name => ProtoData?.carName ?? Data.sName;

    public override EFaction Faction => EFaction.Car;

    public override float CombatSight => Sight;

    public override int UnitSrl => mnUnitSrl;

    /// <summary>The building in which the vehicle stands; 0 for one that isn't built.</summary>
    public long GarageSrl => ProtoData?.buildSrl ?? 0;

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

        ItemBox = new NetInvenBox(Tables.Globals.CarMaxGridNum);
        PartsLst.Clear();
        PartsLst.AddRange(car.parts);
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
    }

    /// <summary>Takes the values of the vehicle's level. A level beyond the table has those of the nearest one.</summary>
    public void RefreshAttr()
    {
        if (ProtoData is null)
            return;

        Level = ProtoData.level;
        CurHP = ProtoData.hp;
        Attr[EAttrType.Def] = OfLevel(Data.fListDefense);
        Attr.MaxHP = OfLevel(Data.iListHpMax);
    }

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

    T? OfLevel<T>(List<T> values) => values.ElementAtOrDefault(Math.Clamp(Level - 1, 0, Math.Max(0, values.Count - 1)));
}
