namespace Engine.Tests.Devices;

public sealed class DeviceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [GameFact]
    public void Settings_and_the_devices_id_outlive_the_run()
    {
        string id;
        using (var world = Start())
        {
            var settings = Settings.Current;
            Assert.Equal((7, "none", false), (settings.GetInt("level", 7), settings.GetText("name", "none"), settings.Has("name")));
            settings.Set("level", 3);
            settings.Set("name", "Ä\"");
            id = Device.Current.Id;
            settings.Set("late", 1);
            world.World.Quit();
        }

        using (Start())
        {
            var settings = Settings.Current;
            Assert.Equal((3, "Ä\"", 1), (settings.GetInt("level"), settings.GetText("name"), settings.GetInt("late")));
            Assert.Equal((0, ""), (settings.GetInt("name"), settings.GetText("level")));
            Assert.Equal(id, Device.Current.Id);
        }

        File.WriteAllText(Path.Combine(folder, "settings.json"), "{\"level\": ");
        using (var world = Start())
        {
            Assert.Equal(0, Settings.Current.GetInt("level"));
            world.Expect("start anew");
        }
    }

    /// <summary>They hold the key to the player's accounts.</summary>
    [GameFact]
    public void Other_users_of_the_machine_can_not_read_the_settings()
    {
        const UnixFileMode Private = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        if (OperatingSystem.IsWindows())
            return;

        // An earlier edition has left them, and the draft of a save that was cut short.
        var file = Path.Combine(folder, "settings.json");
        File.WriteAllText(file, "{}");
        File.WriteAllText(file + ".new", "{");
        using var world = Start();
        Assert.False(Settings.Current.Has("level"));
        var read = File.GetUnixFileMode(file);
        Settings.Current.Save();
        Assert.Equal((Private, Private), (read, File.GetUnixFileMode(file)));
    }

    [GameTheory]
    [InlineData("https://example.org/a", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("javascript:alert(1)", false)]
    public void Only_web_addresses_are_opened(string address, bool opens)
    {
        using var world = new TestWorld();
        var opened = new List<Uri>();
        Device.Current.Browser = opened.Add;
        Assert.Equal(opens, Device.Current.OpenAddress(address));
        Assert.Equal(opens ? 1 : 0, opened.Count);
        world.Forget();
    }

    [GameFact]
    public void Crash_reports_are_written_and_the_oldest_go()
    {
        using var world = Start();
        var crashes = new CrashLog { AppId = "valley" };
        for (var i = 0; i < 12; i++)
        {
            crashes.Write(new InvalidOperationException($"crash {i}"));
            world.Frames(1, 1);
        }

        var files = Directory.GetFiles(Path.Combine(folder, "crashes")).Order().ToArray();
        Assert.Equal(10, files.Length);
        Assert.Contains("crash 2", File.ReadAllText(files[0]));
    }

    TestWorld Start()
    {
        var world = new TestWorld();
        world.World.Get<DataFolders>().Writable = folder;
        return world;
    }
}
