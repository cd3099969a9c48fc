using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

/// <summary>A position of the team: locked, free, or with its hero's figure, hit points and energy.</summary>
public sealed class HeroTeamCharacter
{
    const int PictureSize = 1024;

    /// <summary>Metres between the stages of two positions.</summary>
    const int Apart = 10;

    /// <summary>The colours of the sign on a free place. Below it one reads how somebody gets there.</summary>
    static readonly Color ready = Color.FromBytes(0xf2, 0xa9, 0x3b), notYet = Color.FromBytes(0x7c, 0x84, 0x80);

    readonly SceneObject trans_root;
    readonly Picture text_hero;
    readonly Camera_3DUICtrl view = new();
    readonly int mPos;
    HeroProperty? mHero;

    /// <summary>Who would join the player, and so take this place; 0 for nobody.</summary>
    int willing;
    bool mIsUnlock;
    int shownHp;

    public HeroTeamCharacter(SceneObject root, int position)
    {
        trans_root = root;
        mPos = position;
        text_hero = root.Find<Picture>("CharacterTex");
        var pan = root.Find<Button>("CharacterPan");
        pan.Object.Name = $"CharacterPan_{position}";
        pan.Clicked = root.Find<Button>("LockBg").Clicked = OnHeroClick;
        pan.Dragged = delta => Post(UIMsg.MsgCode.HeroModelRotate, delta, mPos);
        root.Find<Label>("LockBg/Level").Text = LocalData.Instance.Format("解锁等级Lv.{0}", UnlockLevel);
    }

    /// <summary>Each free place tells of somebody else.</summary>
    int FreePlacesBefore =>
        Enumerable.Range(1, mPos - 1).Count(static place => NetData.Instance.HeroData?.GetBattleHeroesDic().ContainsKey(place) != true);

    int UnlockLevel => LocalData.Instance.HeroTeamPosUnlock.GetValueOrDefault(mPos)?.iUnlockLV ?? 0;

    public void SetUnlock(bool isUnlock)
    {
        mIsUnlock = isUnlock;
        trans_root.Find("CharacterBg")!.SetActive(isUnlock);
        trans_root.Find("LockBg")!.SetActive(!isUnlock);
    }

    /// <summary>The figure of a hero who stays is not made anew.</summary>
    public void RefreshData(HeroProperty? hero)
    {
        if (hero?.Data != mHero?.Data)
            ShowFigure(hero);
        mHero = hero;
        text_hero.Object.SetActive(hero is not null);
        ActiveHeroData(hero is not null);
        if (hero is null)
            return;

        shownHp = hero.CurHP;
        trans_root.Find<Label>("attrib/CharacterName").Text = hero.Name;
        HeroTexts.ShowBar(trans_root.Find("attrib/hp")!, hero.CurHP, hero.Attr.MaxHP);
        HeroTexts.ShowBar(trans_root.Find("attrib/att1")!, hero.Energy, hero.MostEnergy);
    }

    /// <summary>The fight goes on behind the panel.</summary>
    public void OnUpdate()
    {
        if (mHero is not null && mHero.CurHP != shownHp)
            RefreshData(mHero);
    }

    public void Turn(Vector2 delta) => view.ModelRotate(delta);

    void ActiveHeroData(bool hasHero)
    {
        trans_root.Find("attrib")!.SetActive(hasHero);
        var free = trans_root.Find<Sprite>("CharacterAdd");
        free.Object.SetActive(mIsUnlock && !hasHero);

        // Somebody who would join is told of first. Nobody can be called before somebody has joined who isn't here already.
        var heroes = NetData.Instance.HeroData;
        var others = heroes is null ? 0 : heroes.GetHerosCount() - heroes.GetBattleHeroesDic().Count;
        var guest = heroes?.FindWilling(FreePlacesBefore) ?? (others > 0 ? null : LetterSources.FindNext(FreePlacesBefore));
        willing = guest is not null && heroes?.CheckHeroUpgrade(guest.iID) == true ? guest.iID : 0;
        var isAnybodyFree = heroes?.IsAnybodyFree() == true;
        free.Color = willing > 0 || (guest is null && isAnybodyFree) ? ready : notYet;
        free.Object.Find<Label>("Advice").Text = guest is not null ? LetterSources.Describe(guest)
            : LocalData.Instance.GetString(isAnybodyFree ? "txt_hero_call" : "txt_hero_none_free");
    }

    void ShowFigure(HeroProperty? hero)
    {
        view.DestroyCamera();
        if (hero is not null)
        {
            view.OpenSelf(mPos * Apart, PictureSize, PictureSize);
            view.ResetPlayer(hero);
        }

        text_hero.Texture = view.RenderResult;
    }

    /// <summary>Whoever would join does, and stands there to be called.</summary>
    void OnHeroClick()
    {
        if (!mIsUnlock)
        {
            ShowTip("解锁等级Lv.{0}", UnlockLevel);
            return;
        }

        HeroHpItem.Choose(mHero, mPos, trans_root.Parent!.Parent!);
        if (mHero is null && willing > 0)
            NetData.Instance.HeroData?.CheckHeroUpgradeAndSendMsg(willing);
    }
}
