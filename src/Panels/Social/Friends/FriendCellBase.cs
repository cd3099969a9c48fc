using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>A row that shows a player: portrait, name, level and the flag of his shore.</summary>
abstract class FriendCellBase(SceneObject targetRoot)
{
    /// <summary>From the end of the name to the middle of the flag.</summary>
    const float length = 30;

    readonly Sprite _NationFlag = targetRoot.Find<Sprite>("NationFlag");

    /// <summary>0 in an empty cell.</summary>
    public long PlayerId { get; private set; }

    protected static NetFriendData? Friends => NetData.Instance.MainPlayerData?.Friends;

    protected SceneObject _SelfTran { get; } = targetRoot;

    protected RolePortraits Portraits { get; } = new(targetRoot, "PlayerLogo");

    protected Label _FriendName { get; } = targetRoot.Find<Label>("PlayerName");

    protected Label _FriendLv { get; } = targetRoot.Find<Label>("PlayerLv");

    /// <summary>Shows a friend or an applicant.</summary>
    public virtual void UpdateData(long playerId) => Show(playerId, Friends?.GetFriendProperty(playerId));

    public virtual void ClearData()
    {
        PlayerId = 0;
        Portraits.Hide();
        _NationFlag.Image = _FriendName.Plain = _FriendLv.Plain = "";
    }

    /// <summary>Of somebody unknown, only the id is taken.</summary>
    protected void Show(long playerId, FriendProperty? player)
    {
        PlayerId = playerId;
        if (player is null)
            return;

        Portraits.Show(player.RoleId, playerId);
        _FriendName.Plain = player.PlayerName;
        _FriendLv.Plain = LevelTexts.Of(player.PlayerLevel);
        _NationFlag.Image = player.CountryFlag ?? "";
        var nameEnd = _FriendName.Transform.LocalPosition.X + _FriendName.Low.X + _FriendName.PrintedSize.X;
        _NationFlag.Transform.LocalPosition = _NationFlag.Transform.LocalPosition with { X = nameEnd + length };
    }
}
