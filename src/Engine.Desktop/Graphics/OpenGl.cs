using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The functions of the drawing device that Raylib has no call for. They exist once a window is open.</summary>
static unsafe class OpenGl
{
    public const int ReadFramebuffer = 0x8CA8;
    public const int DrawFramebuffer = 0x8CA9;
    public const int Less = 0x0201;
    public const int LessOrEqual = 0x0203;
    public const int Greater = 0x0204;
    public const int Always = 0x0207;

    const int None = 0;
    const int Texture2D = 0x0DE1;
    const int TextureCompareMode = 0x884C;
    const int TextureCompareFunction = 0x884D;
    const int CompareToTexture = 0x884E;
    const int Framebuffer = 0x8D40;
    const int Renderbuffer = 0x8D41;
    const int ColorAttachment = 0x8CE0;
    const int DepthStencilAttachment = 0x821A;
    const int Rgba8 = 0x8058;
    const int DepthStencil = 0x84F9;
    const int Depth24Stencil8 = 0x88F0;
    const int ColorBuffer = 0x4000;
    const int DepthBuffer = 0x0100;
    const int StencilBuffer = 0x0400;
    const int StencilTest = 0x0B90;
    const int NotEqual = 0x0205;
    const int Keep = 0x1E00;
    const int Replace = 0x1E01;
    const int Nearest = 0x2600;
    const int ArrayBuffer = 0x8892;
    const int StreamDraw = 0x88E0;
    const int Triangles = 4;
    const int UnsignedInt = 0x1405;
    const int UnsignedInt24And8 = 0x84FA;

    static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1");

    static readonly delegate* unmanaged<int, int, int, void> TexParameter =
        (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");
    static readonly delegate* unmanaged<int, uint*, void> GenTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");
    static readonly delegate* unmanaged<int, void> DepthFunction = (delegate* unmanaged<int, void>)Find("glDepthFunc");
    static readonly delegate* unmanaged<int, void> Enable = (delegate* unmanaged<int, void>)Find("glEnable");
    static readonly delegate* unmanaged<int, void> Disable = (delegate* unmanaged<int, void>)Find("glDisable");
    static readonly delegate* unmanaged<int, void> Clear = (delegate* unmanaged<int, void>)Find("glClear");
    static readonly delegate* unmanaged<int, int, uint, void> StencilFunction = (delegate* unmanaged<int, int, uint, void>)Find("glStencilFunc");
    static readonly delegate* unmanaged<int, int, int, void> StencilOperation = (delegate* unmanaged<int, int, int, void>)Find("glStencilOp");
    static readonly delegate* unmanaged<int, void> DrawBuffer = (delegate* unmanaged<int, void>)Find("glDrawBuffer");
    static readonly delegate* unmanaged<int, void> ReadBuffer = (delegate* unmanaged<int, void>)Find("glReadBuffer");
    static readonly delegate* unmanaged<int> GetError = (delegate* unmanaged<int>)Find("glGetError");
    static readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
    static readonly delegate* unmanaged<int, uint*, void> DeleteRenderbuffers =
        (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
    static readonly delegate* unmanaged<int, uint, void> BindRenderbuffer =
        (delegate* unmanaged<int, uint, void>)Find("glBindRenderbuffer");
    static readonly delegate* unmanaged<int, int, int, int, int, void> RenderbufferStorage =
        (delegate* unmanaged<int, int, int, int, int, void>)Find("glRenderbufferStorageMultisample");
    static readonly delegate* unmanaged<int, int, int, uint, void> FramebufferRenderbuffer =
        (delegate* unmanaged<int, int, int, uint, void>)Find("glFramebufferRenderbuffer");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find("glBlitFramebuffer");
    static readonly delegate* unmanaged<int, nint, void*, int, void> BufferData =
        (delegate* unmanaged<int, nint, void*, int, void>)Find("glBufferData");
    static readonly delegate* unmanaged<int, int, int, nint, int, void> DrawElementsInstanced =
        (delegate* unmanaged<int, int, int, nint, int, void>)Find("glDrawElementsInstanced");

    /// <summary>Makes a shader that reads the bound depth texture compare with it instead of getting its values.</summary>
    public static void CompareDepth()
    {
        TexParameter(Texture2D, TextureCompareMode, CompareToTexture);
        TexParameter(Texture2D, TextureCompareFunction, LessOrEqual);
    }

    public static void SetDepthTest(int comparison) => DepthFunction(comparison);

    /// <summary>Clears the colours, the depths, and the marks of what was drawn once.</summary>
    public static void ClearBuffers() => Clear(ColorBuffer | DepthBuffer | StencilBuffer);

    /// <summary>Tells what the marks of pixels do to what is drawn next.</summary>
    public static void SetMarks(Marks marks)
    {
        if (marks == Marks.None)
        {
            Disable(StencilTest);
            return;
        }

        Enable(StencilTest);
        StencilFunction(marks == Marks.Set ? Always : NotEqual, 1, 0xFF);
        StencilOperation(Keep, Keep, marks == Marks.Spare ? Keep : Replace);
    }

    /// <summary>Whether the device refused a call since the last time that this was asked.</summary>
    public static bool HasRefused()
    {
        var refused = false;
        while (GetError() != 0)
            refused = true;
        return refused;
    }

    /// <summary>Gives the bound framebuffer a colour or depth buffer with several samples a pixel.</summary>
    public static uint AttachBuffer(int width, int height, int samples, bool depth)
    {
        uint id;
        GenRenderbuffers(1, &id);
        BindRenderbuffer(Renderbuffer, id);
        RenderbufferStorage(Renderbuffer, samples, depth ? Depth24Stencil8 : Rgba8, width, height);
        FramebufferRenderbuffer(Framebuffer, depth ? DepthStencilAttachment : ColorAttachment, Renderbuffer, id);
        return id;
    }

    public static void DeleteBuffer(uint id) => DeleteRenderbuffers(1, &id);

    /// <summary>Copies the colours from the framebuffer bound for reading to the one bound for drawing.</summary>
    public static void CopyColors(int width, int height) => BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ColorBuffer, Nearest);

    /// <summary>Copies the depths from the framebuffer bound for reading to the one bound for drawing.</summary>
    public static void CopyDepths(int width, int height) => BlitFramebuffer(0, 0, width, height, 0, 0, width, height, DepthBuffer, Nearest);

    /// <summary>Makes a texture that takes copies of the depth buffers made here, and binds it.</summary>
    public static uint LoadDepthTexture(int width, int height)
    {
        uint id;
        GenTextures(1, &id);
        Rlgl.EnableTexture(id);
        TexImage(Texture2D, 0, Depth24Stencil8, width, height, 0, DepthStencil, UnsignedInt24And8, null);
        TexParameter(Texture2D, Rlgl.TEXTURE_MIN_FILTER, Nearest);
        TexParameter(Texture2D, Rlgl.TEXTURE_MAG_FILTER, Nearest);
        return id;
    }

    /// <summary>Makes a framebuffer of a depth texture alone. OpenGL 3.3 takes it only when told that it has no colours.</summary>
    public static uint LoadDepthFrame(uint texture)
    {
        var frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(frame);
        DrawBuffer(None);
        ReadBuffer(None);
        Rlgl.DisableFramebuffer();
        return frame;
    }

    /// <summary>Fills the bound vertex buffer anew, without waiting for draws that still read the old content.</summary>
    public static void FillVertexBuffer<T>(ReadOnlySpan<T> data) where T : unmanaged
    {
        fixed (T* first = data)
            BufferData(ArrayBuffer, (nint)data.Length * sizeof(T), first, StreamDraw);
    }

    public static void DrawInstances(int corners, int instances) => DrawElementsInstanced(Triangles, corners, UnsignedInt, 0, instances);

    static nint Find(string name)
    {
        if (NativeLibrary.TryGetExport(Library, name, out var address))
            return address;

        if (OperatingSystem.IsWindows())
        {
            var find = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(Library, "wglGetProcAddress");
            fixed (byte* text = System.Text.Encoding.ASCII.GetBytes(name + '\0'))
                address = find(text);
        }

        return address != 0 ? address : throw new EntryPointNotFoundException($"The drawing device has no {name}.");
    }
}
