using System.Numerics;

namespace Zell.GameData;

/// <summary>How far the player has come with the guide.</summary>
/// <remarks>Only what others call is here so far: the operations without a body do nothing yet.</remarks>
public sealed partial class NetGuideInfo
{
    /// <summary>The step that the player is at; null for none.</summary>
    public NetGuideRuntime? CurGuide { get; set; }

    /// <summary>1 once the player has been warned of the waves.</summary>
    public int ZombieWaveNoticed { get; set; }

    /// <summary>Somebody whom the guide has sent about has stopped.</summary>
    public void OnNpcPathStop(int npcId, Vector3 position)
    {
    }

    /// <summary>A timed event of the map has brought its monsters.</summary>
    public void OnSpawnMonsterTrigger(int triggerId)
    {
    }

    /// <summary>The player carries something else than before.</summary>
    public void OnInvetoryUpdated()
    {
    }

    /// <summary>The player has read the warning of the first wave.</summary>
    public void SetZombieWaveNoticed() => ZombieWaveNoticed = 1;

    public void AddGuide(int guideId)
    {
    }

    public void SkipGuide()
    {
    }

    public void OnDrawingStudied()
    {
    }

    public void OnMainPlayerMoved(Vector3 position)
    {
    }

    /// <summary>Puts the player where the guide left him on this map.</summary>
    public void ValidatePlayerInitPos(ref Vector3 startPos)
    {
    }
}
