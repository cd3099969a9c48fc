using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The chosen hero's figure, with his hit points and energy.</summary>
public sealed class HeroShowModelInfo : INUICtrlMsg
{
    readonly SceneObject trans_root;
    readonly SceneObject trans_my;
    HeroProperty? mHero;
    HeroAddEnergyWidget? mHeroAddEnergyWidget;
    int shownHp;

    public HeroShowModelInfo(SceneObject parent)
    {
        trans_root = parent;
        trans_my = UIUtiliy.Make(PathDef.Hero.HeroCharacter, parent);
        trans_my.Find<Button>("CharacterPan").Dragged = delta => Post(UIMsg.MsgCode.OnCharacterModelRotate, delta);
        trans_my.Find<Button>("attrib/att1/Add").Clicked = OnClickAddEnergy;
    }

    public void SetTexture(RenderTexture? texture) => trans_my.Find<Picture>("CharacterTex").Texture = texture;

    public void RefreshData(HeroProperty hero)
    {
        mHero = hero;
        shownHp = hero.CurHP;
        HeroTexts.ShowBar(trans_my.Find("attrib/att4")!, hero.Level > 0 ? hero.CurHP : hero.Attr.MaxHP, hero.Attr.MaxHP);
        HeroTexts.ShowBar(trans_my.Find("attrib/att1")!, hero.Level > 0 ? hero.Energy : hero.MostEnergy, hero.MostEnergy);

        // Of somebody who hasn't joined one wants to know how he would.
        trans_my.Find<Label>("Way").Text = hero.Level > 0 || hero.Data is not { } row ? "" : LetterSources.Describe(row);
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.RefreshPocket or UIMsg.MsgCode.RefreshExtraBag)
        {
            mHeroAddEnergyWidget?.RefreshItem();
        }
        else if (msg.Code == UIMsg.MsgCode.CloseHeroAddEnergyPopWindow)
        {
            mHeroAddEnergyWidget?.Close();
            mHeroAddEnergyWidget = null;
        }
    }

    /// <summary>His wounds heal, or he gets new ones, while the panel is open.</summary>
    public void OnUpdate()
    {
        if (mHero is not null && mHero.CurHP != shownHp)
            RefreshData(mHero);
    }

    void OnClickAddEnergy()
    {
        if (HeroAddEnergyWidget.Carried().Count == 0)
            ShowTip("缺少精力药");
        else if (mHero is not { NetSrl: not 0 })
            ShowTip("英雄未解锁");
        else
            (mHeroAddEnergyWidget ??= new HeroAddEnergyWidget(trans_root)).Init(mHero.NetSrl);
    }
}
