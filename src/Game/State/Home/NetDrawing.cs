using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The blueprints that the player knows of.</summary>
public sealed class NetDrawing
{
    const int LastRoleType = 3;

    readonly Dictionary<int, NetDrawingData> mDictRecipes = [];
    List<NetDrawingData> mRecipes = [];
    List<NetDrawingData>? myselfAllDrawingList;
    List<NetDrawingData>? buildDrawingList;
    Dictionary<int, List<NetDrawingData>>? buildDrawingDic;
    List<NetDrawingData>? weaponDrawingList;
    List<NetDrawingData>? equipDrawingList;
    List<NetDrawingData>? lifeDrawingList;

    public NetDrawing(List<ProtoDrawingInfo> records)
    {
        foreach (var row in LocalData.Instance.Drawing.Values)
        {
            var record = records.Find(record => record.drawingId == row.iDrawingID) ?? new();
            if (row.iReceiveWay < 1 || record.isNew || record.isStudy)
                mDictRecipes[row.iDrawingID] = new NetDrawingData(row.iDrawingID, record.isNew, record.isStudy, row);
        }
        Sort();
    }

    static int RoleType => NetData.Instance.MainPlayerData?.RoleType ?? 0;

    public void AddDrawingRecipes(List<ProtoDrawingInfo> records)
    {
        foreach (var record in records)
        {
            if (LocalData.Instance.Drawing.TryGetValue(record.drawingId, out var row))
                mDictRecipes[record.drawingId] = new NetDrawingData(record.drawingId, record.isNew, record.isStudy, row);
            else
                MyLog.LogError($"AddDrawingRecipes 失败 ： {record.drawingId}");
        }
        Sort();
    }

    public void AddStudyRecipe(int drawingId)
    {
        if (GetDrawingInfo(drawingId) is not { } drawing)
        {
            MyLog.LogError($"AddStudyRecipe 失败 ： {drawingId}");
            return;
        }

        drawing.IsNew = false;
        drawing.IsStudy = true;
        NetData.Instance.GuideInfo?.OnDrawingStudied();
    }

    /// <summary>The player has taken his points back and forgets what cost any.</summary>
    public void ResetDrawingRecipes()
    {
        foreach (var drawing in mRecipes)
        {
            drawing.IsNew = drawing.Draw!.iReceiveWay >= 1 && !drawing.IsStudy;
            drawing.IsStudy = drawing.Draw.iStudyNeedPoint == 0;
        }
    }

    /// <summary>Lets the lists be made anew when they are next asked for.</summary>
    public void ResetDrawingList()
    {
        myselfAllDrawingList = buildDrawingList = weaponDrawingList = equipDrawingList = lifeDrawingList = null;
        buildDrawingDic = null;
    }

    public NetDrawingData? GetDrawingInfo(int drawingId) => mDictRecipes.GetValueOrDefault(drawingId);

    /// <summary>Those that the player's role may use. Clothes that fit everybody name a role only to be listed among the clothes.</summary>
    public List<NetDrawingData> GetAllDrawingList() => myselfAllDrawingList ??= mRecipes.FindAll(drawing =>
        drawing.Draw!.iRoleType < 1 || drawing.Draw.iRoleType == RoleType
        || LocalData.Instance.Equipment.GetValueOrDefault(drawing.ItemId) is { iRoleType: 0 });

    public List<NetDrawingData> GetBuildDrawingList() =>
        buildDrawingList ??= GetAllDrawingList().FindAll(drawing => KindOf(drawing) == ItemTypes.HomeBuild);

    /// <summary>By the type of the building's model.</summary>
    public Dictionary<int, List<NetDrawingData>> GetBuildDrawingListByType() => buildDrawingDic ??= GetBuildDrawingList()
        .Where(drawing => LocalData.Instance.HomeBuildModel.ContainsKey(drawing.ItemId))
        .GroupBy(drawing => LocalData.Instance.HomeBuildModel[drawing.ItemId].iType)
        .ToDictionary(group => group.Key, group => group.ToList());

    public List<NetDrawingData> GetWeaponDrawingList() =>
        weaponDrawingList ??= GetAllDrawingList().FindAll(drawing => KindOf(drawing) == ItemTypes.Weapon);

    /// <summary>The clothes of all roles, the player's own first.</summary>
    public List<NetDrawingData> GetEquipDrawingList() => equipDrawingList ??= [.. mRecipes
        .Where(drawing => KindOf(drawing) == ItemTypes.Equip && drawing.Draw!.iRoleType is >= 1 and <= LastRoleType)
        .OrderBy(drawing => drawing.Draw!.iRoleType == RoleType ? 0 : drawing.Draw.iRoleType)];

    /// <summary>What the player wears, on his back too: bags among the clothes that he can make as early.</summary>
    public List<NetDrawingData> ListWorn() => [.. GetEquipDrawingList()
        .Concat(GetLifeDrawingList().Where(static drawing => KindOf(drawing) == ItemTypes.ExtraBag))
        .OrderBy(drawing => drawing.Draw!.iRoleType is 0 || drawing.Draw.iRoleType == RoleType ? 0 : drawing.Draw.iRoleType)
        .ThenBy(static drawing => drawing.DisplayOrder)];

    public List<NetDrawingData> GetLifeDrawingList() => lifeDrawingList ??= GetAllDrawingList()
        .FindAll(drawing => KindOf(drawing) is not (null or ItemTypes.Equip or ItemTypes.Weapon or ItemTypes.HomeBuild));

    /// <summary>Whether bags and boxes together hold the materials.</summary>
    public bool CheckDrawingCanMake(int drawingId)
    {
        if (GetDrawingInfo(drawingId)?.Draw is not { } row)
            return false;

        for (var i = 0; i < row.iListStuffIDs.Count; i++)
        {
            if (!NetData.Instance.HasInStock(row.iListStuffIDs[i], row.iListStuffCounts.ElementAtOrDefault(i)))
                return false;
        }
        return true;
    }

    static ItemTypes? KindOf(NetDrawingData drawing) => (ItemTypes?)LocalData.Instance.ItemAll.GetValueOrDefault(drawing.ItemId)?.iItemType;

    void Sort()
    {
        mRecipes = [.. mDictRecipes.Values.OrderBy(drawing => drawing.DisplayOrder)];
        ResetDrawingList();
    }
}
