using System.Globalization;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.UI;

/// <summary>One offer of the festival trader: what it takes, what it gives, and the button that swaps.</summary>
public sealed class NPCtaskItemCtrl
{
    const int MostMaterials = 3;

    readonly Label _ExchangeLable;
    readonly Sprite swap;

    /// <summary>The materials, then the product.</summary>
    readonly NPCtstrffItemCtrl[] _Items;
    NetExchangeFormular? _Info;

    /// <param name="uiroot">A row made from <see cref="Utils.PathDef.NPCtask.NPCtaskItem"/>.</param>
    public NPCtaskItemCtrl(SceneObject uiroot)
    {
        _ExchangeLable = uiroot.Find<Label>("ExchangeLabel");
        _Items = [.. Enumerable.Range(1, MostMaterials + 1).Select(number => new NPCtstrffItemCtrl(uiroot, number))];
        swap = uiroot.Find<Sprite>("ChangeBtn");
        uiroot.Find<Button>("ChangeBtn").Clicked = ExchangeBtn;
    }

    /// <summary>The key of a text; null when nothing speaks against a swap.</summary>
    string? Refusal
    {
        get
        {
            if (!LocalData.Instance.TimeLimitActivities.IsActOn(TimeLimitActivity.MaterialExchangeNPC))
                return "txt_NPCtask_overed";
            if (_Info?.ExchangableCount == 0)
                return "txt_NPCtask_can_not_task";
            if (HasEnough)
                return "txt_NPCtask_has_enough";

            var lacksSomething = _Info?.Materials.Any(need => !isMaterialEnough(need.Id, need.Count)) == true;
            return lacksSomething ? "txt_NPCtask_Materias_not_enough" : null;
        }
    }

    bool HasEnough => NetData.Instance.HasAllForHome(_Info?.Data.iProductID ?? 0);

    public static bool isMaterialEnough(int itemId, int count) => Held(itemId) >= count;

    public void ResetContent(NetExchangeFormular info)
    {
        _Info = info;
        UpdateContent();
    }

    public void UpdateContent()
    {
        if (_Info is not { } offer)
            return;

        foreach (var (cell, (id, count)) in _Items.Zip(offer.Materials))
            cell.ShowNeed(id, Held(id), count);
        _Items[MostMaterials].Show(offer.Data.iProductID, offer.Data.iProductCount.ToString(CultureInfo.InvariantCulture));
        _ExchangeLable.Text = LocalData.Instance.Format(
            HasEnough ? "txt_NPCtask_has_enough" : "txt_material_exchange_limit", offer.ExchangableCount);
        swap.SetGrey(Refusal is not null);
    }

    /// <summary>Silver lies in no bag. What hangs on the belt counts, and what lies in the crates at home: he stands at their gate.</summary>
    static int Held(int itemId) => NetData.Instance.MainPlayerData is not { } player ? 0
        : LocalData.Instance.ItemAll.GetValueOrDefault(itemId) is { } row && OwnPurse.CountOf(row) is { } kept ? (int)kept
        : NetData.Instance.GetStockCount(itemId) + player.CountOnBelt(itemId);

    void ExchangeBtn()
    {
        if (Refusal is { } reason)
        {
            ShowTip(reason);
        }
        else if (_Info is { Data: var row } offer)
        {
            NetworkManager.Instance.Ask<ProtoFestivalmarketeerExchangeResponse>(
                new ExchangeDoneCallBack(row.iProductID, row.iProductCount, offer.Materials),
                server => server.ProtoFestivalmarketeerExchangeRequest(
                    new() { activityId = TimeLimitActivity.MaterialExchangeNPC, exchgangeId = row.iFormulaID }));
            StartWait();
        }
    }
}

/// <summary>A material or the product of an offer.</summary>
sealed class NPCtstrffItemCtrl(SceneObject row, int number) : ItemCell(row.Find($"Sprite{number}")!);

/// <summary>Tells what a swap has brought, and what for.</summary>
public sealed class ExchangeDoneCallBack(int itemId, int num, IEnumerable<(int Id, int Count)> given) : IUseItemCallback
{
    readonly string sTip = LocalData.Instance.ItemAll.TryGetValue(itemId, out var row)
        ? LocalData.Instance.Format("txt_FestivalmarketeerExchange_Succ", row.sItemName, num, LocalData.Instance.ListItems(given))
        : "";

    public void Run()
    {
        var kept = LocalData.Instance.ItemAll.GetValueOrDefault(itemId) is { } row ? OwnPurse.CountOf(row) : null;
        Post(UIMsg.MsgCode.ShowTipMsg, kept is null ? sTip : $"{sTip}. {LocalData.Instance.Format("txt_purse_holds", kept)}");
    }
}
