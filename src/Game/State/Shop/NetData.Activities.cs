namespace Zell.GameData;

partial class NetData
{
    /// <summary>Null before the player has entered a map.</summary>
    public NetActivitySignInData? ActivitySignInData { get; set; }
}
