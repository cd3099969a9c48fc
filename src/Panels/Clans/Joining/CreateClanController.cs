using Engine;
using Zell.GameData;
using Zell.Messages;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>Asks for the name and the notice of a new clan.</summary>
public sealed class CreateClanController
{
    readonly SceneObject _SelfTran;
    readonly InputField _NameInput;
    readonly InputField _NoticeInput;
    readonly Label price;
    readonly TweenAlpha twAlpha;
    readonly TweenScale twScale;

    public CreateClanController(SceneObject root)
    {
        _SelfTran = root;
        twAlpha = root.Find<TweenAlpha>("Create");
        twScale = root.Find<TweenScale>("Create");
        _NameInput = root.Find<InputField>("Create/NameInput");
        _NoticeInput = root.Find<InputField>("Create/NoticeInput");
        _NameInput.Next = _NoticeInput;
        price = root.Bind("Create/CreateBtn", CreateClanClick).Find<Label>("GoldLabel");
        root.Bind("Create/CloseBtn", OnCloseClcik);
        root.SetActive(false);
    }

    /// <summary>Whoever can't pay yet sees how much is missing.</summary>
    public void OpenSelf()
    {
        var most = Tables.Globals.ClanCreateGold;
        price.Text = NetData.Instance.MainPlayerData is { GGold: var gold } && gold < most ? $"{Number(gold)}/{Number(most)}" : Number(most);
        _NameInput.Text = _NoticeInput.Text = "";
        _SelfTran.SetActive(true);
        twAlpha.PlayForward();
        twScale.PlayForward();
    }

    void OnCloseClcik()
    {
        _SelfTran.SetActive(false);
        twAlpha.ResetToBeginning();
        twScale.ResetToBeginning();
    }

    void CreateClanClick()
    {
        if (NetData.Instance.MainPlayerData?.GGold < Tables.Globals.ClanCreateGold)
        {
            Post(UIMsg.MsgCode.BuyGoldPrompt);
        }
        else if (CheckInput(_NameInput, LocalData.ClanNameMax, "txt_clan_name_too_long") is { } name
            && CheckInput(_NoticeInput, LocalData.ClanNoticeMax, "txt_clan_notice_too_long") is { } notice)
        {
            Lobby?.ProtoCreateGentesRequest(new() { genName = name, genNotice = notice });
            _SelfTran.SetActive(false);
        }
    }
}
