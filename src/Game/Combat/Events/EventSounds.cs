using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Plays the rows of the table of sounds.</summary>
static class EventSounds
{
    /// <summary>Loads the sound for a unit to play, as often as the row's chance says.</summary>
    public static void Request(this CSVEvtSound row, IModelUnit unit, int skillId)
    {
        if (World.Current.Random.Range(0f, 1f) <= row.fPlayRatio)
            ResourceManager.Instance.LoadSound(row.sClipPath, unit, SoundClipLoadReq.Param.Of(skillId, row.iSoundID));
    }
}
