/*
 * Numbers the lobby, logic and battle servers from zero up.
 */
namespace Zell.Network;

public enum ESocketCode
{
    Lobby = 0,
    Logic = 1,
    Battle = 2,
}
