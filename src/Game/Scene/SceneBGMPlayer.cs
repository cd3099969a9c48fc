using Engine;

namespace Zell.Scene;

/// <summary>Plays the music of the scenes.</summary>
public sealed partial class SceneBGMPlayer : ComponentSingleton<SceneBGMPlayer>;
