using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Lets the player choose when the team fights, and whom first.</summary>
public sealed class HeroTeamTactics
{
    const int Strategy = 1;
    const int Priority = 2;

    readonly SceneObject mRoot;

    public HeroTeamTactics(SceneObject parent)
    {
        mRoot = UIUtiliy.Make(PathDef.Hero.TeamTactics, parent);
        mRoot.Find<Button>("CloseBtn").Clicked = OnCloseClickHandler;
        Bind(mRoot.Find("Content _AtkStrategy/tag")!, Strategy, (int)(NetData.Instance.HeroData?.AtkState1 ?? 0));
        Bind(mRoot.Find("Content_AtkPriority/tag")!, Priority, (int)(NetData.Instance.HeroData?.AtkState2 ?? 0));
        SetActive(false);
    }

    public void SetActive(bool isShown) => mRoot.SetActive(isShown);

    static void Bind(SceneObject choices, int group, int chosen)
    {
        var items = new List<HeroTeamTacticsItem>();
        items.AddRange(choices.Children.Select((choice, index) => new HeroTeamTacticsItem(choice, group, index, Check)));
        Check(chosen);

        void Check(int index) => items.ForEach(item => item.Check(index));
    }

    void OnCloseClickHandler() => SetActive(false);
}
