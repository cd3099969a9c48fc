using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>A window in which the player chooses among his heroes.</summary>
public abstract class HeroChoice
{
    protected HeroChoice(SceneObject parent, string caption, UIMsg.MsgCode closing)
    {
        Root = UIUtiliy.Make(PathDef.Hero.HeroTeamReceive, parent);
        Root.Find<Button>("CloseBtn").Clicked = Root.Find<Button>("CancelBtn").Clicked = () => Post(closing);
        Root.Find<Button>("SummonBtn").Clicked = OnBtnConfirmClick;
        Root.Find<Label>("SummonBtn/Label").Text = caption;
    }

    protected SceneObject Root { get; }

    protected List<HeroDetailsIcon> mHeroIconList { get; } = [];

    protected static NetHeroData? Heroes => NetData.Instance.HeroData;

    public abstract void ClickHeroIcon(int id);

    public void RefreshIcon()
    {
        Root.Find("SummonBtn")!.SetActive(true);
        HeroDetailsIcon.Fill(mHeroIconList, Root.Find<Table>("ScrollView/Table"), Heroes?.GetUnlockHeros() ?? [], 1);
        RefreshHighLightIcon();
    }

    public void OnUpdate() => mHeroIconList.ForEach(static cell => cell.OnUpdate());

    public virtual void CloseSelf() => Root.Destroy();

    protected abstract void RefreshHighLightIcon();

    protected abstract void OnBtnConfirmClick();
}
