using System.Globalization;
using System.Numerics;
using System.Text;
using CSV;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Tells beside a widget what an item is.</summary>
public static class ItemTip
{
    const float ShowTime = 2;

    /// <summary>Half the width of a large cell.</summary>
    const float Aside = 48;

    /// <param name="widget">What shows the item.</param>
    /// <param name="row">Null takes the note away.</param>
    /// <param name="item">The piece itself, if it has values to tell.</param>
    /// <param name="autoHide">Whether the note goes by itself.</param>
    /// <param name="grid">The object with all cells beside which the note stands; null for the widget alone.</param>
    /// <param name="tellsStores">Whether the player wants to know what lies at home.</param>
    /// <param name="tellsUse">Whether he wants to know what it is good for, which he does unless he reads it in a price.</param>
    public static void Show(
        SceneObject widget, CSVItemAll? row, NetItem? item = null, bool autoHide = false, SceneObject? grid = null, bool tellsStores = true,
        bool tellsUse = true)
    {
        if (row is null || UIRoot.CameraOf(widget.Layer) is not { } camera)
        {
            Tooltip.HideCurrent();
            return;
        }

        var middle = camera.ToScreen(widget.Transform.ToWorld(widget.Get<BoxCollider>()?.Center ?? Vector3.Zero));
        var text = UIItemToolTipManager.Join(row.sItemName, Describe(row, item, tellsStores, tellsUse));
        UIItemToolTipManager.ReCreatUIToolTip(
            text, middle, PathDef.CommonGroup.UIItemTip, row.iItemID, autoHide, ShowTime, CellsBeside(middle.X, camera, grid));
    }

    /// <summary>What a shot or a blow does. Of a load of pellets each counts.</summary>
    public static string DamageOf(WeaponInfo weapon) => NetData.Instance.MainPlayerData?.PelletsOf(weapon) is > 1 and var pellets
        ? $"{pellets} x {weapon.Raw.iDamage}"
        : $"{weapon.Raw.iDamage}";

    /// <summary>The pixels from a place to the left and the right end of the cells around it.</summary>
    static Vector2 CellsBeside(float x, Camera camera, SceneObject? grid)
    {
        var left = x;
        var right = x;
        foreach (var cell in grid?.Children ?? [])
        {
            var place = camera.ToScreen(cell.Transform.Position).X;
            left = MathF.Min(left, place);
            right = MathF.Max(right, place);
        }

        return new Vector2(x - left, right - x) + new Vector2(Aside * TooltipPlace.Scale);
    }

    /// <summary>What somebody offers is as good as new.</summary>
    static NetItem? Sample(int itemId) => LocalData.Instance.Weapon.ContainsKey(itemId) ? new NetWeaponItem(itemId, 0)
        : LocalData.Instance.Equipment.ContainsKey(itemId) ? new NetEquipment(itemId, 0)
        : null;

    static string Describe(CSVItemAll row, NetItem? own, bool tellsStores, bool tellsUse)
    {
        var item = own ?? Sample(row.iItemID);
        var texts = LocalData.Instance;
        var colon = texts.GetString("：");
        var text = new StringBuilder(texts.LanguageParseData.GetStringFromNowLanguage(row.sDesc)).Append('\n');
        List<AttrPair> values = (item as NetWeaponItem)?.WeaponData.Raw.AttrLst ?? (item as NetEquipment)?.EquipData.AttrLst ?? [];
        if (item is ISlotItem { Attack: > 0 } strong)
            text.Append(CultureInfo.InvariantCulture, $"\n{texts.GetString("txt_bag_damage")}{colon}{DamageOf(strong)}");
        if (item is ISlotItem { Defense: > 0 } thick)
            text.Append(CultureInfo.InvariantCulture,
                $"\n{texts.GetString("txt_bag_armour")}{colon}{Compare(item, $"{thick.Defense}", static piece => piece.Defense)}");
        if (item is NetEquipment { EquipData.iHP: > 0 and var health })
            text.Append(CultureInfo.InvariantCulture,
                $"\n{texts.GetString("txt_life_Lab")}{colon}{Compare(item, $"+{health}", static piece => piece.AddMaxHP)}");
        if (item is NetEquipment { MoveSpeed: > 0 and var pace })
            text.Append('\n').Append(texts.Format("text_DrawingPane_move_speed", pace));
        if (texts.Bagpack.TryGetValue(row.iItemID, out var bag))
            text.Append('\n').Append(texts.Format("txt_drawing_bag", bag.Raw.iAddGrid));
        if (texts.HomeBuildModel.GetValueOrDefault(row.iItemID) is { iLuxury: > 0 and var comfort })
            text.Append('\n').Append(texts.Format("txt_drawing_comfort", comfort));
        foreach (var value in values)
        {
            text.Append('\n').Append(value.Desc).Append(colon)
                .Append(Compare(item, value.StrValue, piece => piece.EquipData.AttrLst.Find(own => own.Id == value.Id)?.Value ?? 0));
        }
        if (item is NetWeaponItem weapon)
        {
            text.Append('\n').Append(TextFormat.Fill(texts.GetString("text_DrawingPane_attack_speed"), PaceWith(weapon)));
        }

        if (own is ISlotItem gear && gear.CurDurability < gear.MaxDurability)
            text.Append("\n\n").Append(DescribeWear(gear.CurDurability / gear.MaxDurability, row.iItemID));
        if (NetData.Instance.MainPlayerData?.WearsBetter(own) == true)
            text.Append("\n\n").Append(texts.GetString("txt_bag_worse"));
        if (own is NetWeaponItem offered && IsQuicker(offered) && NetData.Instance.MainPlayerData is { } player)
        {
            text.Append("\n\n").Append(texts.Format(
                "txt_bag_quicker", MathF.Round(player.HarmWith(offered.WeaponData)), MathF.Round(player.HarmWith(player.EquipedWeapon))));
        }

        if (tellsUse && row.iItemType == (int)ItemTypes.Other && NextGear.ListFor(row.iItemID) is [_, ..] next)
            text.Append('\n').Append(texts.Format("txt_bag_next", next));
        var stores = tellsStores ? $"{Stores.TellLoaded([row.iItemID])}\n{DescribeStores(row.iItemID)}".Trim() : "";
        return $"{text.ToString().TrimEnd()}\n\n{stores}".TrimEnd();
    }

    /// <summary>How much is left of it. Nothing that one holds or wears is mended, so in time he reads what the next one takes.</summary>
    static string DescribeWear(float left, int itemId)
    {
        const float Half = 0.5f;
        var texts = LocalData.Instance;
        var text = texts.Format("txt_bag_left", Math.Max(1, (int)(left * 100)));
        if (left <= LocalData.EquipDurableDamage_Warning)
            text += $" {texts.GetString("txt_bag_threadbare")}";
        if (left <= Half)
            text += texts.Item2Drawing.TryGetValue(itemId, out var blueprint)
                ? $"\n{texts.Format("txt_bag_next_takes", texts.ListItems(blueprint.iListStuffIDs.Zip(blueprint.iListStuffCounts)))}"
                : $"\n{texts.GetString("txt_bag_unmendable")}";
        return text;
    }

    /// <summary>What a weapon adds to the player's strength, as blueprints and shops tell it too, and what the one in his hand adds.</summary>
    static string DamageOf(ISlotItem weapon)
    {
        if (NetData.Instance.MainPlayerData?.GetEquipSlot(weapon.EquipPos)?.WearingItem is not ISlotItem held || held == weapon)
            return DescribeDamage(weapon);

        var key = weapon.Attack * PelletsOf(weapon) > held.Attack * PelletsOf(held) ? "txt_bag_worn_more" : "txt_bag_worn_less";
        return LocalData.Instance.Format(key, DescribeDamage(weapon), DescribeDamage(held));
    }

    /// <summary>Its blows are weaker than those of what the player holds, but that rests or loads for longer, so it does more harm all in all.</summary>
    static bool IsQuicker(NetWeaponItem weapon) => NetData.Instance.MainPlayerData is { } player && player.IsBetter(weapon)
        && player.GetEquipSlot(weapon.EquipPos)?.WearingItem is ISlotItem held
        && weapon.Attack * PelletsOf(weapon) <= held.Attack * PelletsOf(held);

    static string DescribeDamage(ISlotItem item) => item is NetWeaponItem { WeaponData: { } weapon } ? DamageOf(weapon) : Number(item.Attack);

    static int PelletsOf(ISlotItem item) =>
        item is NetWeaponItem { WeaponData: { } weapon } ? NetData.Instance.MainPlayerData?.PelletsOf(weapon) ?? 1 : 1;

    /// <summary>How fast the player would strike, and how fast he does now.</summary>
    static string PaceWith(NetWeaponItem weapon)
    {
        var now = NetData.Instance.MainPlayerData?.CurAttackSpeed ?? weapon.AttackSpeed;
        var then = Pace(weapon.AttackSpeed);
        return Pace(now) == then
            ? then
            : LocalData.Instance.Format(weapon.AttackSpeed > now ? "txt_bag_worn_more" : "txt_bag_worn_less", then, Pace(now));

        static string Pace(float blows) => blows.ToString("0.00", CultureInfo.InvariantCulture);
    }

    /// <summary>What a piece of clothing gives, and what the one gives now that the player wears in its place.</summary>
    static string Compare(NetItem? item, string value, Func<NetEquipment, float> read)
    {
        if (item is not NetEquipment piece || NetData.Instance.MainPlayerData?.GetEquipSlot(piece.EquipPos) is not { } slot
            || slot.WearingItem == piece)
            return value;

        var now = slot.WearingItem is NetEquipment worn ? read(worn) : 0;
        var then = read(piece);
        return then == now ? value : LocalData.Instance.Format(then > now ? "txt_bag_worn_more" : "txt_bag_worn_less", value, Number(now));
    }

    static string Number(float value) => value.ToString("0.#", CultureInfo.InvariantCulture);

    /// <summary>How many lie in the crates at home, or in the purse. Of what a player has none, he reads what lies there that it is made of.</summary>
    static string DescribeStores(int itemId)
    {
        if (LocalData.Instance.ItemAll.GetValueOrDefault(itemId) is { } row && OwnPurse.CountOf(row) is { } kept)
            return itemId == KnownIds.ItemAll.GoldRing && OwnPurse.ListPapers() is [_, ..] papers
                ? LocalData.Instance.Format("txt_purse_papers", papers)
                : LocalData.Instance.Format("txt_purse_holds", kept);

        var ready = Stores.ListReady([itemId]) is [_, ..] finished ? LocalData.Instance.Format("txt_ready", finished) : "";
        if (Stores.CountOf(itemId) is > 0 and var stored)
        {
            var places = Stores.PlacesOf(itemId);
            var inCrates = places == ""
                ? LocalData.Instance.Format("txt_stored", stored)
                : LocalData.Instance.Format("txt_stored_where", stored, places);
            return ready == "" ? inCrates : $"{inCrates}\n{ready}";
        }

        if (ready != "")
            return ready;

        var isWorn = NetData.Instance.MainPlayerData?.Worn.OfType<NetItem>().Any(item => item.csvData.iItemID == itemId) == true;
        var materials = isWorn || NetData.Instance.GetStockCount(itemId) > 0 ? "" : Stores.ListMaterialsOf(itemId);
        return materials == "" ? "" : LocalData.Instance.Format("txt_stored_materials", materials);
    }
}
