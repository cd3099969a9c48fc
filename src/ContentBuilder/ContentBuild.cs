/*
 * Runs the whole build in order: tables and pictures are read, archives are made from models,
 * clips, maps, materials, sounds, pictures and templates, and checks compare tables and templates
 * with the rest. One store and one collector of mistakes pass through the steps. A recorded
 * mistake stops nothing before the final test, so one run can report many.
 */
using ContentBuilder.Archives;
using ContentBuilder.Maps;
using ContentBuilder.Sounds;
using ContentBuilder.Tables;
using ContentBuilder.Templates;

namespace ContentBuilder;

/// <summary>Turns everything that people write into what the game loads.</summary>
public static class ContentBuild
{
    public static void Run(ContentFolder content, string builtPath, Mistakes mistakes)
    {
        var store = new ArchiveStore(builtPath, mistakes);
        var maps = new MapFiles(content, mistakes, store);
        var tables = TableBuilder.Read(content, maps, mistakes);
        TableBuilder.Check(tables, mistakes);
        var pictures = PictureArchive.Read(content, mistakes);
        ModelArchives.Make(content, store, mistakes);
        ClipArchives.Make(content, store, mistakes);
        ClipArchives.CheckBlows(content, tables, mistakes);
        maps.MakeScenes(store);
        MaterialArchive.Make(content, store, mistakes);
        SoundArchives.Make(content, store, mistakes);
        PictureArchive.Make(content, store, mistakes);
        var templates = TemplateArchives.Make(content, store, pictures.Has, tables.Rows.CSVstringtable.Select(text => text.sID), mistakes);
        NodeList.Check(content, tables, templates, mistakes);
        BlowAreas.Check(tables, templates, mistakes);
        PathChecks.Run(tables, pictures, store, mistakes);
        // With any mistake the tables, the file list and the built-in archive are not written, and
        // no other files are removed.
        if (mistakes.Any)
            return;

        var blob = tables.Rows.Write();
        store.Write("csvdata.bytes", blob);
        FileList.Write(store, BuiltInArchive.Name);
        BuiltInArchive.Make(content, store, blob, mistakes);
        store.RemoveOthers(FileList.Name, "stamp");
    }
}
