namespace Zell.Utils;

partial class PathDef
{
    /// <summary>The list of servers and its role icons.</summary>
    public static class ServerListPath
    {
        public const string ServerLstPanel = "UI/Login/ServerList_new";
        public const string RoleIcon = "UI/Texture/HeroIcon/zhujiemian_touxiang{0}";
        public const string RoleIcon1 = "UI/Texture/HeroIcon/haoyou_touxiang{0}";
    }
}
