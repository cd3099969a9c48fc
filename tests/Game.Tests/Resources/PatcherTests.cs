/*
 * Checks how a client brings its files up to date from a local file server, and which version then
 * lies in the player's folder. The constructor writes version 3 as the package and serves it;
 * Publish writes a later version to a second folder and points the server there. Run starts a new
 * client over the same player folder, so only what lies on disk passes from one run to the next. A
 * typical test installs, publishes, breaks something, runs again and reads the folder back with
 * GameRelease.Read. Some tests skip the client and work on UpdateFolder, the file list or the
 * upload directly.
 */
using System.Net;
using System.Net.Sockets;
using System.Xml.Linq;
using Engine;
using NetFileUtils;
using Server.Files;
using Zell;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.Resources;

public sealed class PatcherTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory().FullName;
    readonly FileServer server;

    public PatcherTests()
    {
        // The extra archive model~gone is in this version only; later versions leave it out, so
        // tests can see whether a dropped file goes.
        GameRelease.Write(Packaged, 3, "old", "model~gone");
        server = new FileServer(new ReleasedFiles(Packaged));
        // The client is expected to list only "Valley"; its second port, 8011, is looked up again
        // as the second proxy. "Closed" has neither a host nor ports.
        server.Board.Servers =
            [new ListedServer(1, "Valley", 1, "127.0.0.1", 0, ["8010", "8011"], "", 1), new ListedServer(2, "Closed", 0, "", 1, [], "", 1)];
        server.Board.Notices = [new Notice(1, "New", "Title", "Text", "Bye")];
        // The role carries the account's own text as its name, so a test can read back from the
        // client exactly what reached the server.
        server.Board.Roles = account => [new ListedRole(1, account, 5, 1, 9)];
    }

    string Packaged => Path.Combine(root, "package");

    string Writable => Path.Combine(root, "player");

    string Newer => Path.Combine(root, "newer");

    public void Dispose()
    {
        // The server goes first because it serves files out of the folder that is deleted next.
        server.Dispose();
        Directory.Delete(root, true);
    }

    [GameFact]
    public void A_first_start_takes_the_packaged_files_over_and_learns_the_servers()
    {
        Run(client =>
        {
            // An ampersand would split a query if it were sent unescaped. The role name checked
            // below repeats the account, so "a&b" there proves that it arrived whole.
            Settings.Current.Set("AccountInfo", "a&b");
            Assert.Equal(NetFileMgrState.Successed, client.Finish());
            // Distinct is needed because the same message may be sent several times in one update;
            // what counts is which kinds came and in what order they first appeared.
            Assert.Equal([UIMsg.MsgCode.OnSetFileVersion, UIMsg.MsgCode.NetGameFileVerified], client.Messages.Distinct());
            Assert.Equal((3, "old"), (NetFileMgr.CurrVersion, LocalData.Instance.DefaultSvrName));
            // A bundle's path has slashes where its file has a tilde: "ui/common" lies in
            // "ui~common". The lookup minds the case, and an unknown name gives an empty string,
            // not null.
            Assert.Equal(Path.Combine(Writable, "ui~common"), NetFileMgr.GetBundleFilePath("ui/common"));
            Assert.Equal("", NetFileMgr.GetBundleFilePath("UI/Common"));
            var listed = Assert.Single(NetFileMgr.ServerList!);
            Assert.Equal(("Valley", 8011), (listed.ServerName, listed.lProxys[1].Port));
            Assert.Equal("a&b", NetFileMgr.RoleInfoLst![0].RoleName);
            Assert.Equal("Bye", NetFileMgr.GameNotices![0].Sign);

            Assert.DoesNotContain(client.World.Entries, entry => entry.Level != LogLevel.Info);

            // The same client, already up to date, asks again for servers and notices. Await keeps
            // its frames running, and the message must come last, after the emptied notices have
            // been taken over.
            server.Board.Notices = [];
            NetFileMgr.RefreshServerInfo(client);
            client.World.Await(() => !NetFileMgr.IsRefreshingNoticeSvrInfo, "the servers again");
            Assert.Equal(UIMsg.MsgCode.RefreshSvrNoticeDone, client.Messages[^1]);
            Assert.Empty(NetFileMgr.GameNotices);
        });
    }

    [GameFact]
    public void A_text_changed_on_the_server_appears_and_what_was_dropped_goes()
    {
        // Installs version 3 first, so that the next run has something to update and something to
        // drop.
        Run(client => client.Finish());
        Publish(4, "new");
        Run(client =>
        {
            Assert.Equal(NetFileMgrState.Successed, client.Finish());
            Assert.Equal((4, "new"), (NetFileMgr.CurrVersion, LocalData.Instance.DefaultSvrName));
            // Version 4 doesn't list model~gone, so its path must be empty although version 3 had
            // installed it.
            Assert.Equal("", NetFileMgr.GetBundleFilePath("model/gone"));
        });
        Assert.Equal((4, "new"), GameRelease.Read(Writable));

        // Now the package (5) is newer than both the player's folder and the server (4). The
        // package must win, and the server's older version must not be brought back.
        GameRelease.Write(Packaged, 5, "newest");
        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        Assert.Equal((5, "newest"), GameRelease.Read(Writable));
    }

    [GameTheory]
    [InlineData("version.xml", WebFault.Refuse)]
    [InlineData("version.xml", WebFault.Lose)]
    [InlineData("filelist_4", WebFault.Cut)]
    [InlineData("filelist_4", WebFault.Lose)]
    [InlineData("ui~common", WebFault.Cut)]
    [InlineData("ui~common", WebFault.Corrupt)]
    [InlineData("csvdata", WebFault.Lose)]
    [InlineData("serverlist", WebFault.Refuse)]
    public void After_a_fault_of_the_network_the_old_files_are_whole_and_a_retry_ends_well(string path, WebFault fault)
    {
        Run(client => client.Finish());
        Publish(4, "new");
        // The fault hits one file by name. The cases go through the update in order: version, file
        // list, archives, tables and at last the server list.
        server.Faults.Add(path, fault);
        Run(client =>
        {
            Assert.Equal(NetFileMgrState.Failed, client.Finish());
            Assert.Equal("initVersionFailed", NetFileMgr.ProgressStr);
            // The server list is fetched after the new files have been put in place, so a fault
            // there already finds version 4 on disk. A fault at any of the other files must leave
            // version 3 untouched.
            Assert.Equal(path == "serverlist" ? (4, "new") : (3, "old"), GameRelease.Read(Writable));
            server.Faults.Clear();
            // The retry happens in the same running client, so it also has to get over whatever
            // the failed attempt left in memory.
            NetFileMgr.RetryGetVersion(client);
            Assert.Equal(NetFileMgrState.Successed, client.Finish());
            Assert.Equal((4, "new"), GameRelease.Read(Writable));
        });
    }

    [GameFact]
    public void A_folder_that_takes_no_files_is_told_and_a_retry_ends_well()
    {
        // A folder that bears the name of a draft makes it impossible to write that file. The
        // client must report this as initFailed, not as initVersionFailed, which the network
        // faults give.
        var obstacle = Directory.CreateDirectory(Path.Combine(Writable, "csvdata.bytes.new"));
        Run(client =>
        {
            Assert.Equal(NetFileMgrState.Failed, client.Finish());
            Assert.Equal("initFailed", NetFileMgr.ProgressStr);
            obstacle.Delete();
            NetFileMgr.RetryGetVersion(client);
            Assert.Equal(NetFileMgrState.Successed, client.Finish());
        });
    }

    [GameTheory]
    [InlineData("endless", "initVersionFailed")]
    [InlineData("full disk", "initFailed")]
    public void A_download_that_cant_be_kept_leaves_no_draft_and_says_whose_fault_it_is(string fault, string told)
    {
        Run(client => client.Finish());
        Publish(4, "new");
        var draft = Path.Combine(Writable, "ui~common.new");
        // 8 << 20 adds 8,388,608 bytes after the list was written, so the server sends far more
        // than the list promises. The other case puts a folder where the draft should go, so that
        // writing fails on the player's side.
        if (fault == "endless")
            File.AppendAllBytes(Path.Combine(Newer, "ui~common"), new byte[8 << 20]);
        else
            Directory.CreateDirectory(draft);
        Run(client => Assert.Equal((NetFileMgrState.Failed, told), (client.Finish(), NetFileMgr.ProgressStr)));
        Assert.False(File.Exists(draft));
    }

    [GameTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tables_that_cant_be_read_to_the_end_are_never_taken(bool isTakenAlready)
    {
        Run(client => client.Finish());
        Publish(4, "new");
        var tables = Path.Combine(Newer, "csvdata.bytes");
        // Cuts the last 500 bytes off the tables and then writes the list anew, so that the list
        // fits the cut file. Only reading the tables can show that they are incomplete.
        File.WriteAllBytes(tables, File.ReadAllBytes(tables)[..^500]);
        ReleasedFiles.WriteList(Newer, 4);
        if (isTakenAlready)
        {
            // The cut version becomes the player's installed one, while the server gets a whole
            // version with the same number 4. Comparing versions alone would find nothing to do.
            // Publish has to write the folder again because it was just moved away.
            Directory.Delete(Writable, true);
            Directory.Move(Newer, Writable);
            Publish(4, "new");
        }
        else
        {
            server.Release = new ReleasedFiles(Newer);
        }

        Run(client =>
        {
            // A bad version that is only offered is refused, and version 3 stays in use. One that
            // is already installed is replaced by the whole files from the server.
            Assert.Equal(isTakenAlready ? NetFileMgrState.Successed : NetFileMgrState.Failed, client.Finish());
            Assert.Equal(isTakenAlready ? "initSucc" : "getResUnusable", NetFileMgr.ProgressStr);
            Assert.Equal(isTakenAlready ? "new" : "old", LocalData.Instance.DefaultSvrName);
        });
        Assert.Equal(isTakenAlready ? (4, "new") : (3, "old"), GameRelease.Read(Writable));
    }

    [GameFact]
    public void Whoever_plays_alone_has_the_files_that_came_with_the_program()
    {
        // Installs version 4 first, so that the run on its own has to go back from 4 to the
        // packaged 3, which a plain search for the highest version would not do.
        Publish(4, "new", "model~more");
        Run(client => client.Finish());
        server.Release = new ReleasedFiles(Packaged);
        PatchClient.Run(Packaged, Writable, server, client => client.Finish(), isAlone: true);
        Assert.Equal((3, "old"), GameRelease.Read(Writable));
    }

    [GameFact]
    public void A_damaged_archive_is_replaced_when_it_is_opened()
    {
        Run(client =>
        {
            client.Finish();
            var file = NetFileMgr.GetBundleFilePath("ui/common");
            // Zeros of the same length leave the file's size right, so only its content gives the
            // damage away. Opening it must still yield the proper text.
            File.WriteAllBytes(file, new byte[new FileInfo(file).Length]);
            Assert.Equal("old", AssetArchive.Open(file)?.Load<TextAsset>("greeting")?.Text);
        });
    }

    [GameFact]
    public void A_version_that_only_withdraws_a_file_counts_and_a_doubled_entry_does_no_harm()
    {
        var list = Path.Combine(Packaged, "filelist.xml");
        var root = XElement.Load(list);
        // Add copies an element that already has a parent, so the first entry stands in the list
        // twice.
        root.Element("filelist")!.Add(root.Element("filelist")!.Elements().First());
        root.Save(list);
        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        // The text stays "old" and only model~gone is missing, so the update has a file to
        // withdraw even though the text is unchanged.
        Publish(4, "old");
        Run(client => Assert.Equal((NetFileMgrState.Successed, ""), (client.Finish(), NetFileMgr.GetBundleFilePath("model/gone"))));
    }

    [GameFact]
    public void Files_of_a_change_that_cant_be_finished_are_not_trusted()
    {
        Run(client => client.Finish());
        GameRelease.Write(Newer, 4, "new", "stuck");
        var folder = new UpdateFolder(Writable);
        var list = File.ReadAllBytes(Path.Combine(Newer, "filelist.xml"));
        // Lays out the drafts by hand, as a finished download would have left them.
        foreach (var file in GameFileList.Read(list).Files!)
            File.Copy(Path.Combine(Newer, file.Filename), folder.DraftOf(file.Filename));
        // A folder in the place of the finished file keeps the draft from being moved there, so
        // Commit breaks off with an IOException partway.
        Directory.CreateDirectory(folder.PathOf("stuck"));
        Assert.ThrowsAny<IOException>(() => folder.Commit(list));
        // The server still offers version 3, so the client has to leave the half-made version 4
        // and come back to whole files of version 3.
        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        Assert.Equal((3, "old"), GameRelease.Read(Writable));
    }

    [GameFact]
    public void An_upload_is_one_signed_put_whose_secret_stays_here()
    {
        using var world = new TestWorld();
        // Port 0 lets the system pick a free one. A bare socket shows the request exactly as sent,
        // headers included, which is what the search for the secret needs.
        using var storage = new TcpListener(IPAddress.Loopback, 0);
        storage.Start();
        var text = "";
        var received = Task.Run(() =>
        {
            using var caller = storage.AcceptTcpClient();
            using var reader = new StreamReader(caller.GetStream());
            // Reads up to the closing tag of the uploaded file. Waiting for the end of the stream
            // could hang, since the sender may keep the connection open for the answer.
            while (!text.EndsWith("</qrbn>", StringComparison.Ordinal))
                text += (char)reader.Read();
            caller.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8);
        });
        world.World.Get<ClientConfig>().UseServer($"{storage.LocalEndpoint}");
        Settings.Current.Set("oss.accessKeySecret", "hush");
        OssManager.Instance.UploadFile("logs/a b.xml", Path.Combine(Packaged, "filelist.xml"));
        world.Await(() => received.IsCompleted, "the upload");
        // The space in the name must be escaped as %20. The text holds headers and body alike, so
        // the next check covers the whole request.
        Assert.StartsWith("PUT /valley/logs/a%20b.xml", text);
        Assert.DoesNotContain("hush", text);

        // A name that climbs out of its folder must end in a logged failure and not in an
        // exception.
        OssManager.Instance.UploadFile("../other", Path.Combine(Packaged, "filelist.xml"));
        world.Expect("Oss PutObject failed :");
    }

    [GameFact]
    public void Whenever_the_power_goes_the_next_start_ends_well()
    {
        Run(client => client.Finish());
        Publish(4, "new", "model~more", "model~most");
        // Goes through the states by their numeric order, ending a client in each. The comparison
        // is >= because a state can pass between two looks. Each run starts from what the one
        // before left behind, so the damage of several cuts may add up.
        for (var state = NetFileMgrState.GetStreamAssetVer; state <= NetFileMgrState.GetServerInfo; state++)
        {
            Run(client => client.World.Await(() => NetFileMgr.CurState >= state && NetFileMgr.Progress > 0, $"the state {state}"));
            // After a cut the folder holds the whole old version or the whole new one, never a
            // mixture.
            Assert.Contains(GameRelease.Read(Writable), new (int, string)?[] { (3, "old"), (4, "new") });
        }

        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        Assert.Equal((4, "new"), GameRelease.Read(Writable));
    }

    [GameFact]
    public void A_change_of_version_that_is_stopped_after_any_step_is_finished_later()
    {
        using var world = new TestWorld();
        GameRelease.Write(Newer, 4, "new", "model~more");
        var list = File.ReadAllBytes(Path.Combine(Newer, "filelist.xml"));
        for (int last = 1, steps = last; steps == last; last++)
        {
            GameRelease.Write(Writable, 3, "old", "model~gone");
            var folder = new UpdateFolder(Writable);
            foreach (var file in GameFileList.Read(list).Files!)
                File.Copy(Path.Combine(Newer, file.Filename), folder.DraftOf(file.Filename));
            steps = 0;
            // Throws out of Commit as soon as the count of steps reaches "last", which leaves the
            // folder as a cut at that point would.
            folder.Stepped += () =>
            {
                if (++steps == last)
                    throw new OperationCanceledException();
            };
            try
            {
                folder.Commit(list);
            }
            catch (OperationCanceledException)
            {
                // A new object knows nothing of the broken Commit, so Recover has to learn from
                // the files alone what is left to do.
                new UpdateFolder(Writable).Recover();
            }

            // All drafts were complete before Commit began, so recovery must go forward to version
            // 4, not back to 3, and use up every draft.
            Assert.Equal((4, "new"), GameRelease.Read(Writable));
            Assert.Empty(Directory.GetFiles(Writable, "*.new"));
        }
    }

    [GameFact]
    public void What_came_of_a_version_that_was_withdrawn_is_never_used()
    {
        Run(client => client.Finish());
        Publish(4, "new");
        // The failed run may leave sound drafts of version 4 beside the corrupt one.
        server.Faults.Add("ui~common", WebFault.Corrupt);
        Run(client => Assert.Equal(NetFileMgrState.Failed, client.Finish()));
        server.Faults.Clear();
        // Version 5 has the text "old" again, so a draft left from version 4 that was taken by
        // mistake would show as "new".
        Publish(5, "old", "model~more");
        Run(client => Assert.Equal((NetFileMgrState.Successed, "old"), (client.Finish(), LocalData.Instance.DefaultSvrName)));
        Assert.Equal((5, "old"), GameRelease.Read(Writable));
        Assert.Empty(Directory.GetFiles(Writable, "*.new"));
    }

    [GameFact]
    public void Missing_files_and_a_broken_list_are_mended()
    {
        Run(client => client.Finish());
        // The list still names the file, so the version looks right; the client has to notice that
        // the file itself is gone.
        File.Delete(Path.Combine(Writable, "ui~common"));
        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        Assert.Equal((3, "old"), GameRelease.Read(Writable));

        // The package only holds version 3, so this time the missing file can come from nowhere
        // but the server.
        Publish(4, "new");
        Run(client => client.Finish());
        File.Delete(Path.Combine(Writable, "ui~common"));
        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        Assert.Equal((4, "new"), GameRelease.Read(Writable));

        // A list that breaks off within a tag can't be parsed, so the client can't tell from it
        // which version it has.
        File.WriteAllText(Path.Combine(Writable, "filelist.xml"), "<qrbn><fileVer val=");
        Run(client => Assert.Equal(NetFileMgrState.Successed, client.Finish()));
        Assert.Equal((4, "new"), GameRelease.Read(Writable));
    }

    /// <summary>
    /// Refused are names with a path or a drive, Windows device names even with an ending
    /// (NUL.txt), names the client needs for itself in any case (FileList.xml), drafts ending in
    /// .new, and an empty name. A space is allowed.
    /// </summary>
    [GameTheory]
    [InlineData("ui~common", true)]
    [InlineData("icon 1.png", true)]
    [InlineData("../evil", false)]
    [InlineData("a/b", false)]
    [InlineData("a\\b", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("c:evil", false)]
    [InlineData("..", false)]
    [InlineData("con", false)]
    [InlineData("NUL.txt", false)]
    [InlineData("settings.json", false)]
    [InlineData("FileList.xml", false)]
    [InlineData("ui~common.new", false)]
    [InlineData("", false)]
    public void Names_from_outside_cannot_leave_the_folder(string name, bool allowed)
    {
        // Size and checksum are the same in each case, so the name alone decides. Read must refuse
        // the whole list because of one bad entry.
        var list = System.Text.Encoding.UTF8.GetBytes($"""<qrbn><filelist><file path="{name}" size="1" md5="x"/></filelist></qrbn>""");
        if (allowed)
            Assert.Equal(name, GameFileList.Read(list).Files![0].Filename);
        else
            Assert.Throws<InvalidDataException>(() => GameFileList.Read(list));
    }

    /// <summary>
    /// Writes into the same folder each time, so a later call replaces the version before. The
    /// server is given a new ReleasedFiles only after the files are written.
    /// </summary>
    void Publish(int version, string text, params string[] archives)
    {
        GameRelease.Write(Newer, version, text, archives);
        server.Release = new ReleasedFiles(Newer);
    }

    void Run(Action<PatchClient> act) => PatchClient.Run(Packaged, Writable, server, act);
}
