using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

partial class FetchBtnCtrl
{
    /// <summary>The fewest seconds between two notes about full bags.</summary>
    const float BagFullPause = 1;

    bool isPressed;

    /// <summary>The press has worked on something. Its end opens nothing that the player stands at by then.</summary>
    bool hasWorked;

    /// <summary>The player works with a tool until the button is let go.</summary>
    bool mbUseLifeSkillPressDown;

    double mLastClickBtnTime = double.MinValue;

    public void OnPressUp()
    {
        isPressed = false;
        EndHold();
        TellLack();
    }

    void OnBtnPressed(bool state)
    {
        isPressed = state;
        if (state)
        {
            hasWorked = false;
            BeginWork();
        }
        else if (_CollectData is not null && CanAct)
        {
            OnPressUp();
        }
        else
        {
            EndHold();
        }
    }

    /// <summary>Sets to work on what wants hands or a tool. Whatever opens waits for the end of the press.</summary>
    void BeginWork()
    {
        _AlertError = true;
        if (!CanAct)
            return;

        hasWorked |= _CollectData is RobHomeWall or GroundAttrs.CellAttr or NetRescureInfo;
        switch (_CollectData)
        {
            case RobHomeWall when _LackWeaponId != 0:
                TellLack();
                break;
            case RobHomeWall:
                BeginHold();
                break;
            case GroundAttrs.CellAttr cell:
                Gather(cell);
                break;
            case NetRescureInfo:
                Post(CharacterMsg.MsgCode.UseRescureSkill, _CollectData);
                break;
        }
    }

    void Gather(GroundAttrs.CellAttr cell)
    {
        var row = LocalData.Instance.MapCollectPoint.GetValueOrDefault(cell.CollectId);
        var isItem = LocalData.Instance.ItemAll.ContainsKey(cell.CollectId);
        if (row is null && !isItem)
            MyLog.LogError($"fetch采集的时候采集物不存在=Item id {cell.CollectId}");
        if (row is not null)
            WorkOn(row, Find<NetFarmResProperty>(cell.ResSrl));
        if (isItem && Find<NetDropResProperty>(cell.ResSrl) is { } drop && HasRoomFor(drop.Drops))
            Post(CharacterMsg.MsgCode.UseCollectSkill);
    }

    void WorkOn(CSVMapCollectPoint row, NetFarmResProperty? point)
    {
        switch (row.iFunc)
        {
            case NetFarmResProperty.FarmUseCollectSkill when point is not null && HasRoomFor(point.Drops):
                Post(CharacterMsg.MsgCode.UseCollectSkill);
                break;
            case NetFarmResProperty.FarmUseWeapon when _LackWeaponId != 0:
                TellLack();
                break;
            case NetFarmResProperty.FarmUseWeapon when point is not null && (point.Drops.Count == 0 || HasRoomFor(point.Drops)):
                BeginHold();
                break;
        }
    }

    void BeginHold()
    {
        mbUseLifeSkillPressDown = true;
        Post(CharacterMsg.MsgCode.UseLifeSkill, CharacterMsg.UseSkillPressDown);
    }

    void EndHold()
    {
        if (!mbUseLifeSkillPressDown)
            return;

        mbUseLifeSkillPressDown = false;
        Post(CharacterMsg.MsgCode.UseLifeSkill, CharacterMsg.UseSkillPressUp);
    }

    /// <summary>Says so when the bags can't take the items.</summary>
    bool HasRoomFor(List<int> items)
    {
        if (Player?.Inventory?.CanAddItem(items) == true)
            return true;

        if (Time.Now - mLastClickBtnTime > BagFullPause)
        {
            mLastClickBtnTime = Time.Now;
            Complain(LocalData.Instance.GetString("txt_bag_full"));
        }

        return false;
    }

    void TellLack()
    {
        var tables = LocalData.Instance;
        if (!_AlertError || !tables.ItemAll.TryGetValue(_LackWeaponId, out var tool))
            return;

        var name = tables.LanguageParseData.GetStringFromNowLanguage(tool.sItemName);
        Complain(TextFormat.Fill(tables.GetString("txt_collect_need_weapon"), name));
    }

    void Complain(string text)
    {
        _AlertError = false;
        Post(UIMsg.MsgCode.ShowCollectErrorMsg, text);
    }
}
