/*
 * Passes the steps by which HarfBuzz paints a coloured glyph on to a GlyphPainter. TryRead gives
 * HarfBuzz a shared table of callbacks and a handle to the painter, and HarfBuzz calls back before
 * it returns. Transforms, masks and groups come as nested pairs of begin and end, with fills and
 * pictures between them, so the painter must take the calls in the order they come. Plain colours
 * and gradients both end in the painter's Fill; for gradients, ReadLine first copies the colour
 * stops out of native memory.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HarfBuzzSharp;

namespace Ostrel.Text;

/// <summary>Asks HarfBuzz how coloured glyphs are painted, which its package for .NET does not do.</summary>
internal static unsafe partial class PaintReader
{
    private const string Library = "libHarfBuzzSharp";
    /// <summary>
    /// HarfBuzz packs a colour as blue, green, red and alpha from the highest byte down, so only
    /// alpha is set here: opaque black.
    /// </summary>
    private const uint Black = 0xFF;

    /// <summary>
    /// Shared by all glyphs, as the painter comes with each call and not with the table.
    /// </summary>
    private static readonly nint Callbacks = MakeCallbacks();

    /// <summary>Lets a painter paint the glyph; false if it has no colours of its own.</summary>
    public static bool TryRead(Font font, int glyph, GlyphPainter painter)
    {
        // The handle keeps the painter alive and findable while native code runs; the callbacks
        // turn it back into the painter through Get.
        var target = GCHandle.Alloc(painter);
        // Uses the font's first palette, and Black for parts that are to take the text's colour.
        // The result is HarfBuzz's own kind of truth value, an int that is 0 for a glyph it cannot
        // paint.
        int isPainted = hb_font_paint_glyph_or_fail(font.Handle, (uint)glyph, Callbacks, GCHandle.ToIntPtr(target), 0, Black);
        target.Free();
        return isPainted != 0;
    }

    private static GlyphPainter Get(nint data) => (GlyphPainter)GCHandle.FromIntPtr(data).Target!;

    private static nint MakeCallbacks()
    {
        nint callbacks = hb_paint_funcs_create();
        // The pointer types repeat the callbacks' parameters in HarfBuzz's order. The compiler
        // checks them against the methods but not against the library, so a change must follow the
        // HarfBuzz declaration too.
        hb_paint_funcs_set_push_transform_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, float, float, float, float, float, float, nint, void>)&BeginTransform, 0, 0);
        hb_paint_funcs_set_pop_transform_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&EndTransform, 0, 0);
        hb_paint_funcs_set_push_clip_glyph_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, nint, nint, void>)&BeginGlyph, 0, 0);
        hb_paint_funcs_set_push_clip_rectangle_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, float, float, float, float, nint, void>)&BeginRectangle, 0, 0);
        // HarfBuzz has a single pop for both kinds of clip, so EndMask ends a glyph's mask as well
        // as a rectangle's.
        hb_paint_funcs_set_pop_clip_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&EndMask, 0, 0);
        hb_paint_funcs_set_push_group_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, void>)&BeginGroup, 0, 0);
        hb_paint_funcs_set_pop_group_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, int, nint, void>)&EndGroup, 0, 0);
        hb_paint_funcs_set_color_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, int, uint, nint, void>)&Fill, 0, 0);
        hb_paint_funcs_set_image_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, uint, uint, uint, float, GlyphExtents*, nint, int>)&DrawPicture, 0, 0);
        hb_paint_funcs_set_linear_gradient_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, float, float, nint, void>)&FillAlong, 0, 0);
        hb_paint_funcs_set_radial_gradient_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, float, float, nint, void>)&FillRound, 0, 0);
        hb_paint_funcs_set_sweep_gradient_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, nint, void>)&FillTurning, 0, 0);
        return callbacks;
    }

    /// <summary>
    /// HarfBuzz gives the matrix column by column, which is the order Matrix3x2 takes for its row
    /// vectors: x becomes xx·x + xy·y plus the shift. Nothing needs to be swapped.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void BeginTransform(nint callbacks, nint data, float xx, float yx, float xy, float yy, float x, float y, nint unused) =>
        Get(data).BeginTransform(new Matrix3x2(xx, yx, xy, yy, x, y));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void EndTransform(nint callbacks, nint data, nint unused) => Get(data).EndTransform();

    /// <summary>
    /// The painter gets only the glyph's number; the font that HarfBuzz sends along is not handed
    /// on.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void BeginGlyph(nint callbacks, nint data, uint glyph, nint font, nint unused) => Get(data).BeginGlyph((int)glyph);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void BeginRectangle(nint callbacks, nint data, float left, float low, float right, float high, nint unused) =>
        Get(data).BeginRectangle(new Vector2(left, low), new Vector2(right, high));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void EndMask(nint callbacks, nint data, nint unused) => Get(data).EndMask();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void BeginGroup(nint callbacks, nint data, nint unused) => Get(data).BeginGroup();

    /// <summary>
    /// The mode is HarfBuzz's number for how the group is blended with what lies below, passed on
    /// as it is.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void EndGroup(nint callbacks, nint data, int mode, nint unused) => Get(data).EndGroup(mode);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint callbacks, nint data, int isText, uint colour, nint unused)
    {
        // Converted once, outside the function, which then gives the same ink whatever it is asked
        // for.
        var ink = ColourLine.ToInk(colour);
        Get(data).Fill(_ => ink);
    }

    /// <summary>
    /// Returns 1 only if the painter drew the picture; 0 tells HarfBuzz that it was not drawn, be
    /// it for another format, a missing box or the painter's own refusal.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int DrawPicture(nint callbacks, nint data, nint file, uint width, uint height, uint format, float slant, GlyphExtents* box, nint unused)
    {
        byte* bytes = hb_blob_get_data(file, out uint length);
        // Tags have four characters, hence the blank after png. The check for null must come
        // first, since the next line reads the box only if isKnown is true.
        bool isKnown = box != null && format == Tag.Parse("png ");
        // The span looks straight into HarfBuzz's memory without a copy, so the painter must be
        // done with the bytes when it returns.
        return isKnown && Get(data).DrawPicture(new ReadOnlySpan<byte>(bytes, (int)length), *box) ? 1 : 0;
    }

    /// <summary>
    /// The colour line is lent only for the length of the callback, so ReadLine copies it before
    /// the gradient is made; the other two gradients do the same.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void FillAlong(nint callbacks, nint data, nint line, float x0, float y0, float x1, float y1, float x2, float y2, nint unused) =>
        Get(data).Fill(Gradient.Along(ReadLine(line), new Vector2(x0, y0), new Vector2(x1, y1), new Vector2(x2, y2)));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void FillRound(nint callbacks, nint data, nint line, float x0, float y0, float radius0, float x1, float y1, float radius1, nint unused) =>
        Get(data).Fill(Gradient.Round(ReadLine(line), new Vector2(x0, y0), radius0, new Vector2(x1, y1), radius1));

    /// <summary>
    /// Both angles are in radians, as HarfBuzz gives them.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void FillTurning(nint callbacks, nint data, nint line, float x, float y, float from, float to, nint unused) =>
        Get(data).Fill(Gradient.Turning(ReadLine(line), new Vector2(x, y), from, to));

    private static ColourLine ReadLine(nint line)
    {
        // Without a place to write to, the call only returns how many stops there are, which sizes
        // the array.
        uint count = hb_color_line_get_color_stops(line, 0, null, null);
        var stops = new ColourStop[count];
        fixed (ColourStop* first = stops)
        {
            // The count goes in as the room in the array and comes back as the number written:
            // with 3 stops, 3 both ways. HarfBuzz writes into the array directly, so ColourStop
            // must have the memory layout of its hb_color_stop_t. An empty array gives a null
            // pointer and a count of 0, and nothing is written.
            hb_color_line_get_color_stops(line, 0, &count, first);
        }

        // How the colours go on beyond the first and last stop, as HarfBuzz's own number.
        return new ColourLine(stops, hb_color_line_get_extend(line));
    }

    [LibraryImport(Library)]
    private static partial nint hb_paint_funcs_create();

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_push_transform_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_pop_transform_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_push_clip_glyph_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_push_clip_rectangle_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_pop_clip_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_push_group_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_pop_group_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_color_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_image_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_linear_gradient_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_radial_gradient_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_paint_funcs_set_sweep_gradient_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial int hb_font_paint_glyph_or_fail(nint font, uint glyph, nint callbacks, nint data, uint palette, uint textColour);

    /// <summary>
    /// The count is a pointer rather than a ref so that null can be passed, as ReadLine does to ask
    /// for the total.
    /// </summary>
    [LibraryImport(Library)]
    private static partial uint hb_color_line_get_color_stops(nint line, uint start, uint* count, ColourStop* stops);

    [LibraryImport(Library)]
    private static partial int hb_color_line_get_extend(nint line);

    /// <summary>
    /// The bytes still belong to the blob and must not be freed here.
    /// </summary>
    [LibraryImport(Library)]
    private static partial byte* hb_blob_get_data(nint blob, out uint length);
}
