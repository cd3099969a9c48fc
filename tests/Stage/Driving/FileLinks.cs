using System.Runtime.InteropServices;

namespace Stage.Driving;

/// <summary>Every game takes over the packaged files at its first start. Hundreds share them instead of writing gigabytes.</summary>
static class FileLinks
{
    public static void LinkOrCopy(string from, string to)
    {
        File.Delete(to);
        if (OperatingSystem.IsWindows() || Link(from, to) != 0)
            File.Copy(from, to);
    }

    [DllImport("libc", EntryPoint = "link")]
    static extern int Link(string from, string to);
}
