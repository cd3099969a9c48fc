namespace Zell.GameData;

partial class NetGuideInfo
{
    readonly HashSet<int> openedModules = [];

    public enum EGuideType
    {
        Narrate = 0,
        Formal = 1,
        AllDone = 2,
    }

    public EGuideType GuideType { get; set; }

    /// <summary>Whether the guide lets the player see a part of the interface.</summary>
    public bool IsUIOpened(int uiId) => GuideType == EGuideType.AllDone || openedModules.Contains(uiId);

    public void OpenUI(IEnumerable<int> modules) => openedModules.UnionWith(modules);

    /// <summary>The player has left the map on which the story began.</summary>
    // The rest is not built yet.
    public void OnNarrateGuideCompile()
    {
        openedModules.Clear();
        GuideType = EGuideType.Formal;
    }

    public void OnUpdate()
    {
    }
}
