using System.Globalization;
using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows an item and a number, and under the mouse also what the item is good for in a fight.</summary>
public sealed class StoreItemController : Component
{
    const float ShowTime = 2;
    const float TipBelow = 30;
    const float ShortestBlow = 0.01f;

    Sprite? _ItemIcon;
    Label? _ItemNumber;
    CSVItemAll? _ItemData;
    int _ItemId;

    /// <summary>The description, with the main values of clothes and weapons.</summary>
    public static string Describe(CSVItemAll row)
    {
        var tables = LocalData.Instance;
        var text = tables.LanguageParseData.GetStringFromNowLanguage(row.sDesc);
        if (row.iItemType == (int)ItemTypes.Equip && tables.Equipment.TryGetValue(row.iItemID, out var clothes))
        {
            text += $"\n\n{tables.Format("text_DrawingPane_defense", clothes.iArmor)}";
            if (clothes.fMoveSpeed != 0)
                text += $"\n{tables.Format("text_DrawingPane_move_speed", clothes.fMoveSpeed)}";
        }
        else if (row.iItemType == (int)ItemTypes.Weapon && tables.Weapon.TryGetValue(row.iItemID, out var weapon))
        {
            text += $"\n\n{tables.Format("text_DrawingPane_attack_Power", ItemTip.DamageOf(weapon))}";
            if (tables.Skills.TryGetValue(weapon.GetAtkSkillId(NetData.Instance.MainPlayerData?.RoleType ?? 0), out var skill))
            {
                var speed = (1 / MathF.Max(skill.fCtrlLimitTime, ShortestBlow)).ToString("0.00", CultureInfo.InvariantCulture);
                text += $"\n{tables.Format("text_DrawingPane_attack_speed", speed)}";
            }
        }

        return text;
    }

    public void InitStoreItem(SceneObject root)
    {
        _ItemIcon = root.Find<Sprite>("ItemIcon");
        _ItemNumber = root.Find<Label>("ItemNumber");
        var button = Object.GetOrAdd<Button>();
        button.Rested = OnTooltip;
        button.Pressed = OnTooltip;
    }

    public void UpdateInfo(int itemId, int itemCount)
    {
        _ItemId = itemId;
        if (!LocalData.Instance.ItemAll.TryGetValue(itemId, out var row))
        {
            MyLog.LogError($"store表中有错误的itemId : {itemId}");
            return;
        }

        _ItemData = row;
        _ItemIcon?.Image = row.sIconPath;
        _ItemNumber?.Text = StoreCounter.Number(itemCount);
    }

    public void OnTooltip(bool show)
    {
        if (!show || _ItemId <= 0 || _ItemData is not { } row)
        {
            Tooltip.HideCurrent();
        }
        else if (UIRoot.CameraOf(Object.Layer) is { } camera)
        {
            var place = camera.ToScreen(Object.Transform.ToWorld(Object.Get<BoxCollider>()?.Center ?? Vector3.Zero));
            UIItemToolTipManager.ReCreatUIToolTip(
                UIItemToolTipManager.Join(row.sItemName, Describe(row)), place with { Y = place.Y - TipBelow },
                PathDef.CommonGroup.UIItemTip, _ItemId, true, ShowTime);
        }
    }
}
