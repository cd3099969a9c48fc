using CSV;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Messages;
using Zell.Network;
using Zell.UI;
using Zell.Utils;

namespace Zell.GameData;

partial class NetHeroData
{
    public const int MostStars = 5;
    public const int MostPositions = 3;

    const int Second = 1000;

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>The seconds that are left of an errand, by the server's clock; -1 without one.</summary>
    public static int GetHeroSendTime(HeroActionInfo? action) =>
        action is not null && LocalData.Instance.HeroTasks.TryGetValue(action.sendId, out var task)
            ? (int)(action.sendStartTime / Second + task.iDuration - NetData.Instance.ServerNow / Second)
            : -1;

    /// <summary>How many positions of the team the player's level opens.</summary>
    public static int GetPosCount() => Math.Min(
        MostPositions, LocalData.Instance.HeroTeamPosUnlock.Values.Count(row => row.iUnlockLV <= NetData.Instance.MainPlayerData?.Level));

    /// <summary>Whether something waits on a tab of the heroes' panel.</summary>
    public bool ShowTabRed(EHeroPanelType tab) => mHeroDic.Count > 0 && tab switch
    {
        EHeroPanelType.Task => mTaskHeroDic.Values.Any(hero => GetHeroSendTime(hero.HeroActionInfo) <= 0),
        EHeroPanelType.Hero => LocalData.Instance.HeroInfos.Keys.Any(CheckHeroUpgrade),
        _ => false,
    };

    /// <summary>Puts a hero into the team, asking first when he is busy; at his own position it takes him out.</summary>
    public void CheckHeroInTeam(int configId, int position, SceneObject parent)
    {
        if (GetHeroWithId(configId) is not { } hero)
            return;

        switch (hero.State)
        {
            case HeroState.HEROE_IDLE:
                SendHeroTeam(hero, Joined, position);
                break;
            case HeroState.HERO_SENDING:
                Ask(GetHeroSendTime(hero.HeroActionInfo) > 0 ? "是否强制切换，原有英雄派遣任务将被取消" : "txt_hero_call_back");
                break;
            case HeroState.HERO_WORK:
                Ask("是否强制切换，原有英雄任务将被取消");
                break;
            case HeroState.HERO_TEAM when hero.HeroActionInfo!.teamIndex == position:
                SendHeroTeam(hero, Left, position);
                break;
            case HeroState.HERO_TEAM:
                Ask("该英雄已在小队中，是否强制切换到该位置？");
                break;
        }

        void Ask(string question) => UIPopUpMessage.ShowMsgYesNo(parent, question, () => SendHeroTeam(hero, Joined, position));
    }

    public void SendDismissHero(int configId, int position)
    {
        if (GetHeroWithId(configId) is { } hero)
            SendHeroTeam(hero, Left, position);
    }

    /// <summary>The letters that a hero asks for joining or for the next star; null when there is none.</summary>
    public int? GetChipsNeeded(int configId) =>
        (GetHeroWithId(configId)?.Level ?? 0) is var stars and < MostStars
        && LocalData.Instance.HeroInfos.GetValueOrDefault(configId)?.iListRequiredFragments is { } prices && stars < prices.Count
            ? prices[stars]
            : null;

    /// <summary>Whether somebody could be called: a single one also from his bench or his errand.</summary>
    public bool IsAnybodyFree()
    {
        var others = 0;
        foreach (var hero in mHeroDicWithId.Values)
        {
            if (hero.State == HeroState.HEROE_IDLE)
                return true;

            others += hero.State == HeroState.HERO_TEAM ? 0 : 1;
        }

        return others == 1;
    }

    public bool CheckHeroUpgrade(int configId) =>
        GetChipsNeeded(configId) is { } needed && GetHeroChipCount(LocalData.Instance.HeroInfos[configId].iFragmentItemID) >= needed;

    /// <summary>Somebody who would join the player if he asked, after so many others; null for nobody.</summary>
    public CSVHeroInfo? FindWilling(int others = 0) =>
        LocalData.Instance.HeroInfos.Values.Where(row => GetHeroWithId(row.iID) is null && CheckHeroUpgrade(row.iID)).ElementAtOrDefault(others);

    /// <summary>Asks a hero to join, or for the next star. Answers whether a request went out.</summary>
    public bool CheckHeroUpgradeAndSendMsg(int configId)
    {
        if (!CheckHeroUpgrade(configId))
            return false;

        UISound.Play(PathDef.UISoundGroup.UISoundClipPath_HeroStarUp);
        var hero = GetHeroWithId(configId);
        if (hero?.State == HeroState.HERO_TEAM)
        {
            ShowTip("召唤状态无法操作！");
            return false;
        }

        if (hero is null)
            Server?.C2SCompoundHeroDebris(new() { heroConfId = configId });
        else
            Server?.C2SHeroUpStar(new() { heroId = hero.NetSrl });
        return true;
    }

    static void SendHeroTeam(HeroProperty hero, int type, int position)
    {
        Server?.C2SHeroInTeam(new() { type = type, heroId = hero.NetSrl, index = position });
        Post(type == Joined ? UIMsg.MsgCode.HeroInTeam : UIMsg.MsgCode.HeroOutTeam, hero.NetSrl);
    }
}
