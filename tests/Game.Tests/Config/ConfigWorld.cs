using CSV;
using Engine;
using Zell.GameData;

namespace Game.Tests.Config;

/// <summary>A game that has loaded a few tables of its own.</summary>
static class ConfigWorld
{
    /// <summary>Fills the smallest tables that load with what a test needs, and loads them.</summary>
    public static void Load(Action<TableSet>? fill = null)
    {
        var tables = SampleTables.Create();
        tables.CSVstringtable.Add(new() { sID = "default_server_name", sValue = "Home" });
        fill?.Invoke(tables);
        World.Current.Get<ConfigFiles>().BuiltInTables = tables.Write;
        LocalData.Instance.Initialize();
    }
}
