using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Shows how a panel with bound fields and components is written. The game never opens it.</summary>
[UIPath(PathDef.Hero.HeroPanel)]
public sealed class UIBaseTest : UIBasePanel
{
    const int Code = (int)UIMsg.MsgCode.OpenHeroPanel;
    const int Greeting = 10;

    [UIWidget("TabTable")] readonly Table table_tab = null!;
    [UIWidget] readonly SceneObject mGo = null!;

    /// <summary>The number that was heard last.</summary>
    public int Heard { get; private set; }

    /// <summary>One on an object of the panel, and one from a template of its own.</summary>
    public UIComponentTest[] Pieces { get; private set; } = [];

    protected override void OnInit() =>
        Pieces = [CreateUI1<UIComponentTest>(table_tab.Object), CreateUI2<UIComponentTest>(PathDef.Hero.HeroTab, mGo)];

    protected override void OnInitListener()
    {
        base.OnInitListener();
        msgDic[Code] = (Action<int>)(number => Heard = number);
    }

    protected override void OnShow() => Messenger.Post(Code, Greeting);

    protected override void OnClose() => Heard = 0;
}

/// <summary>Shows how a component listens.</summary>
public sealed class UIComponentTest : UIComponent
{
    public int Heard { get; private set; }

    protected override void OnInit() => Heard = 0;

    protected override void OnInitListener()
    {
        base.OnInitListener();
        msgDic[(int)UIMsg.MsgCode.OpenHeroPanel] = (Action<int>)(number => Heard = number);
    }
}
