using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Opens the heroes.</summary>
public sealed class HeroBtnCtrl(SceneObject parentTr) : MenuButton(parentTr, PathDef.MainCity.MainMenuHero, "英雄")
{
    public override void EnableShow(bool show)
    {
        RefreshRedSign();
        base.EnableShow(show);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (msg.Code == UIMsg.MsgCode.RefreshHeroPanelRed)
            RefreshRedSign();
    }

    protected override void OnPressed() => Post(UIMsg.MsgCode.OpenHeroPanel);

    void RefreshRedSign()
    {
        if (State.HeroData is { } heroes)
            EnableShowRedSign(
                heroes.ShowTabRed(EHeroPanelType.Team) || heroes.ShowTabRed(EHeroPanelType.Task) || heroes.ShowTabRed(EHeroPanelType.Hero));
    }
}
