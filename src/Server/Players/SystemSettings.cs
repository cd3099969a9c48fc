/*
 * Stores the music, sound and picture settings that a client sends, and tells them to it on
 * entering a map and after each request. Of builds the message for both cases from SettingsState.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>Keeps the players' settings.</summary>
sealed class SystemSettings : Feature
{
    const int Music = 1;
    const int Sounds = 2;
    const int Picture = 3;
    const int BestPicture = 3;

    protected override void Listen() => OnLogic<ProtoSetSystemSettigRequest>(Set);

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => snapshot.systemSetting = Of(player);

    static ProtoSystemSetting Of(Player player)
    {
        var settings = player.Get<SettingsState>();
        return new ProtoSystemSetting { music = settings.Music, musicEffect = settings.Sounds, imageQuality = settings.Picture };
    }

    void Set(Player player, ProtoSetSystemSettigRequest request)
    {
        var settings = player.Get<SettingsState>();
        // A type that isn't listed changes nothing, but is still answered with the settings as
        // they stand.
        switch (request.type)
        {
            case Music:
                settings.Music = Math.Clamp(request.value, 0, 1);
                break;
            case Sounds:
                settings.Sounds = Math.Clamp(request.value, 0, 1);
                break;
            case Picture:
                // The lowest choice is 1, since 0 means that none has been made: a request for 0
                // stores 1, one for 7 stores 3.
                settings.Picture = Math.Clamp(request.value, 1, BestPicture);
                break;
        }

        player.Send(new ProtoUpdateSystemSettigResponse { setting = Of(player) });
    }
}
