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
    readonly List<HeroTeamTacticsItem> strategies;
    readonly List<HeroTeamTacticsItem> priorities;

    public HeroTeamTactics(SceneObject parent)
    {
        mRoot = UIUtiliy.Make(PathDef.Hero.TeamTactics, parent);
        mRoot.Find<Button>("CloseBtn").Clicked = OnCloseClickHandler;
        strategies = Bind("Content _AtkStrategy/tag", Strategy, OnAtlStateClikEvt);
        priorities = Bind("Content_AtkPriority/tag", Priority, OnAtkPriorityClikEvt);
        OnAtlStateClikEvt((int)(NetData.Instance.HeroData?.AtkState1 ?? 0));
        OnAtkPriorityClikEvt((int)(NetData.Instance.HeroData?.AtkState2 ?? 0));
        SetActive(false);
    }

    public void SetActive(bool isShown) => mRoot.SetActive(isShown);

    List<HeroTeamTacticsItem> Bind(string path, int group, Action<int> clicked) =>
        [.. mRoot.Find(path)!.Children.Select((choice, index) => new HeroTeamTacticsItem(choice, group, index, clicked))];

    void OnAtlStateClikEvt(int index) => strategies.ForEach(item => item.Check(index));

    void OnAtkPriorityClikEvt(int index) => priorities.ForEach(item => item.Check(index));

    void OnCloseClickHandler() => SetActive(false);
}
