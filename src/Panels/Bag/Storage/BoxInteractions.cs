using Zell.GameData;
using Zell.Network;

namespace Zell.UI;

/// <summary>Asks the server to do something with a whole storage box.</summary>
static class BoxInteractions
{
    public static void Send(this BoxInteraction interaction, long box)
    {
        NetworkManager.Instance.MapProxy?.C2SHomeBoxInteraction(new() { resId = box, type = (int)interaction });
        StartWait();
    }
}
