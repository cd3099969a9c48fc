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

    readonly SceneObject trans_root;
    readonly Picture text_hero;
    readonly Camera_3DUICtrl view = new();
    readonly int mPos;
    HeroProperty? mHero;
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

        // Nobody can be called before somebody has joined.
        var canCall = NetData.Instance.HeroData?.GetHerosCount() > 0;
        var willing = canCall ? null : NetData.Instance.HeroData?.FindWilling(mPos - 1);
        free.SetGrey(!canCall && willing is null);
        free.Object.Find<Label>("Advice").Text = willing is not null
            ? LocalData.Instance.Format("txt_hero_willing", willing.sName)
            : LocalData.Instance.GetString(canCall ? "txt_hero_call" : "txt_hero_write");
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

    void OnHeroClick()
    {
        if (mIsUnlock)
            HeroHpItem.Choose(mHero, mPos, trans_root.Parent!.Parent!);
        else
            ShowTip("解锁等级Lv.{0}", UnlockLevel);
    }
}
