using System.Globalization;
using Engine;
using Zell.GameData;
using Zell.Utils;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>The card of a new weapon or piece of gear, with a button that leads to the store. An empty one promises more.</summary>
public sealed class UCtrlWeaponsItem(SceneObject table, FestivalWeapon? mWeapon, int number)
{
    const string NormalColor = "E1D1B9FF";
    const string AttackColor = "E7873DFF";
    const string mAttackDurableColor = "DEC163FF";
    const string mAttackSpeedColor = "7DAD45FF";
    const int Boots = 5;
    const int FestivalPacks = 2;
    const float ShortestBlow = 0.01f;

    readonly SceneObject myRoot = UIUtiliy.Make(PathDef.Activity.WeaponsItem, table);

    public void OpenSelf()
    {
        myRoot.Find("Bg1")!.SetActive(number % 2 == 0);
        myRoot.Find("Bg2")!.SetActive(number % 2 == 1);
        myRoot.Find("NotOpen")!.SetActive(mWeapon is null);
        if (mWeapon is not { RawData: { } offer, itemData: { } item })
        {
            myRoot.Find<Label>("NotOpen/Label").Text = Tables.GetString("txt_lastWeapon_NotOpen_Lab");
            foreach (var name in new[] { "AllDuce", "TitleBg", "ReceiveBtn" })
                myRoot.Find(name)!.SetActive(false);
            return;
        }

        myRoot.Find<Sprite>("Icon").Image = offer.sPicPath;
        myRoot.Find<Label>("Title").Text = item.sItemName;
        myRoot.Find<Label>("Duce").Text = offer.sDesc;
        var level = Tables.MakingLevels.Of([item.iItemID]);
        var isTooEarly = NetData.Instance.MainPlayerData?.Level < level;
        myRoot.Find<Label>("ReceiveBtn/ReceiveLab").Text = isTooEarly ? Tables.Format("txt_store_later", level) : "txt_LastWeapon_jump_Lab";
        myRoot.Find<Sprite>("ReceiveBtn").SetGrey(isTooEarly);
        myRoot.Find<Button>("ReceiveBtn").Clicked = ReceiveBtnClick;
        ShowValues(item.iItemID);
    }

    static void ReceiveBtnClick()
    {
        NetData.Instance.NetStoreData?.IsShowStoreSubTypeActivityRedSign = false;
        StoreOpening.AskForPacks(FestivalPacks);
    }

    static string Hundredths(float value) => value.ToString("F2", CultureInfo.InvariantCulture);

    /// <summary>The labels are named for other values than they show.</summary>
    void ShowValues(int itemId)
    {
        if (Tables.Weapon.TryGetValue(itemId, out var weapon))
        {
            if (!Tables.Skills.TryGetValue(weapon.GetAtkSkillId(RoleType), out var skill))
                return;

            Write("AttackSpeedDuce", "txt_text_Attack", AttackColor, weapon.Raw.iDamage);
            var blows = (int)(weapon.Raw.iDurability / weapon.Raw.fAttackTimesPerDurability);
            Write("DurableDuce", "txt_text_Attack_Durable", mAttackDurableColor, blows);
            Write("AttackDuce", "txt_text_Attack_Speed", mAttackSpeedColor, Hundredths(1 / MathF.Max(skill.fCtrlLimitTime, ShortestBlow)));
        }
        else if (Tables.Equipment.TryGetValue(itemId, out var gear))
        {
            Write("DurableDuce", "txt_Weapon_defense", mAttackDurableColor, gear.iArmor);
            Write("AttackSpeedDuce", "txt_weapon_move_speed", AttackColor, Hundredths(gear.fMoveSpeed));
            myRoot.Find("AllDuce/AttackSpeedDuce")!.SetActive(gear.iEquipPos == Boots);
            myRoot.Find("AllDuce/AttackDuce")!.SetActive(false);
        }
    }

    void Write(string label, string key, string color, object value) =>
        myRoot.Find<Label>($"AllDuce/{label}").Text =
            TextFormat.Fill("[{0}]{1}[-][{2}]{3}[-]", NormalColor, Tables.GetString(key), color, value);
}
