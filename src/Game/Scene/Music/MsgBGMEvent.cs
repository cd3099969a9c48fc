using CSV;

namespace Zell.Scene;

/// <summary>Event music that plays until somebody ends the event.</summary>
sealed class MsgBGMEvent(SceneBGMPlayer player, CSVMusicInfo music) : BGMEvent(player, music);
