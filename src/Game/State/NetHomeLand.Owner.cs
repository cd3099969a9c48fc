namespace Zell.GameData;

partial class NetHomeLand
{
    public long OwnerId { get; set; }

    public bool IsMyHome => OwnerId == NetData.Instance.MainPlayerData?.PlayerId;
}
