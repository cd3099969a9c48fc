using Engine.Desktop;

namespace Engine.Tests.Devices;

public sealed class BatteryTests : IDisposable
{
    readonly DirectoryInfo supplies = Directory.CreateTempSubdirectory();

    public void Dispose() => supplies.Delete(true);

    [Fact]
    public void TheMachinesOwnBatteryIsRead()
    {
        Assert.Equal(-1, Battery.Read(Path.Combine(supplies.FullName, "none")));
        Add("AC", ("type", "Mains"), ("online", "1"));
        Add("mouse", ("type", "Battery"), ("scope", "Device"), ("capacity", "90"));
        Assert.Equal(-1, Battery.Read(supplies.FullName));
        Add("BAT0", ("type", "Battery"), ("capacity", "35\n"));
        Assert.Equal(0.35f, Battery.Read(supplies.FullName));
    }

    void Add(string supply, params (string Name, string Text)[] files)
    {
        var folder = supplies.CreateSubdirectory(supply).FullName;
        foreach (var (name, text) in files)
            File.WriteAllText(Path.Combine(folder, name), text);
    }
}
