/*
 * Collects a glyph's contours from HarfBuzz and appends them to a GlyphOutline as points on the
 * outline and pulls of quadratic curves. Read passes HarfBuzz a shared table of callbacks and a
 * handle to a fresh Target. Within that one call HarfBuzz calls back in drawing order, and each
 * callback finds the Target again through Get. The Target scales the coordinates, leaves out
 * points that OutlineTracer can work out again, and notes where each contour ends.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using HarfBuzzSharp;

namespace Ostrel.Text;

/// <summary>Asks HarfBuzz for outlines, which its package for .NET does not do.</summary>
internal static unsafe partial class OutlineReader
{
    private const string Library = "libHarfBuzzSharp";

    /// <summary>
    /// Made once and used for all glyphs: the table holds no state of a single call, since that
    /// travels in the data argument.
    /// </summary>
    private static readonly nint Callbacks = MakeCallbacks();

    public static void Read(Font font, int glyph, float unit, GlyphOutline outline)
    {
        // Native code cannot hold a managed reference, so it carries this handle and hands it back
        // unread. HarfBuzz draws before the call returns, so the handle is not needed afterwards.
        var target = GCHandle.Alloc(new Target(outline, unit));
        hb_font_draw_glyph(font.Handle, (uint)glyph, Callbacks, GCHandle.ToIntPtr(target));
        target.Free();
    }

    private static Target Get(nint data) => (Target)GCHandle.FromIntPtr(data).Target!;

    private static nint MakeCallbacks()
    {
        nint callbacks = hb_draw_funcs_create();
        // Each pointer type must match the parameters of its callback exactly, as the cast to nint
        // hides a mismatch from the compiler. Moves and lines can share Go because Close, not the
        // move, separates contours. The zeros mean no extra data and nothing to clean up.
        hb_draw_funcs_set_move_to_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, nint, void>)&Go, 0, 0);
        hb_draw_funcs_set_line_to_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, nint, void>)&Go, 0, 0);
        hb_draw_funcs_set_quadratic_to_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, nint, void>)&Bend, 0, 0);
        hb_draw_funcs_set_cubic_to_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, float, float, float, float, float, float, nint, void>)&BendTwice, 0, 0);
        hb_draw_funcs_set_close_path_func(callbacks, (nint)(delegate* unmanaged[Cdecl]<nint, nint, nint, nint, void>)&Close, 0, 0);
        return callbacks;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Go(nint callbacks, nint data, nint state, float x, float y, nint unused) => Get(data).Add(new Vector2(x, y), true);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Bend(nint callbacks, nint data, nint state, float pullX, float pullY, float x, float y, nint unused)
    {
        var target = Get(data);
        target.Add(new Vector2(pullX, pullY), false);
        target.Add(new Vector2(x, y), true);
    }

    /// <summary>A cubic curve as two quadratic ones: nearer to it than a pixel of any letter.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void BendTwice(nint callbacks, nint data, nint state, float x1, float y1, float x2, float y2, float x, float y, nint unused)
    {
        var target = Get(data);
        Vector2 from = target.Last, first = new(x1, y1), second = new(x2, y2), to = new(x, y);
        // The cubic is split at its half. From (0, 0) with pulls (0, 100) and (100, 100) to (100,
        // 0), the middle is (50, 75) and the new pulls are (0, 75) and (100, 75). The middle lies
        // halfway between the new pulls, so Add drops it again when the second one arrives.
        var middle = (from + 3 * first + 3 * second + to) / 8;
        target.Add(from + (first - from) * .75f, false);
        target.Add(middle, true);
        target.Add(to + (second - to) * .75f, false);
        target.Add(to, true);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Close(nint callbacks, nint data, nint state, nint unused) => Get(data).Close();

    /// <summary>
    /// The method's name is also the name looked up in the native library, so it must stay as
    /// HarfBuzz exports it.
    /// </summary>
    [LibraryImport(Library)]
    private static partial nint hb_draw_funcs_create();

    [LibraryImport(Library)]
    private static partial void hb_draw_funcs_set_move_to_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_draw_funcs_set_line_to_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_draw_funcs_set_quadratic_to_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_draw_funcs_set_cubic_to_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_draw_funcs_set_close_path_func(nint callbacks, nint callback, nint data, nint destroy);

    [LibraryImport(Library)]
    private static partial void hb_font_draw_glyph(nint font, uint glyph, nint callbacks, nint data);

    private sealed class Target(GlyphOutline outline, float unit)
    {
        /// <summary>
        /// Where the current contour begins. The outline may already hold points, which stay
        /// untouched.
        /// </summary>
        private int _start = outline.Points.Count;

        public Vector2 Last { get; private set; }

        public void Add(Vector2 place, bool isOn)
        {
            // Kept unscaled, because BendTwice reckons with it and raw coordinates together; only
            // the stored points are multiplied by unit.
            Last = place;
            var points = outline.Points;

            // As fonts write it: between two pulls the point in the middle goes without saying.
            if (!isOn && points.Count - _start >= 2 && points[^1].IsOn && !points[^2].IsOn
                && Vector2.DistanceSquared(points[^1].Place, (points[^2].Place + place * unit) / 2) < unit * unit)
            {
                // The point before is on the outline, between two pulls and less than one font
                // unit from their middle: with pulls at 0 and 100, one at 50 goes.
                points.RemoveAt(points.Count - 1);
            }

            points.Add(new OutlinePoint(place * unit, isOn));
        }

        public void Close()
        {
            var points = outline.Points;
            // A contour closes by itself, so an end that repeats its beginning is dropped; a lone
            // point stays.
            if (points.Count - _start > 1 && points[^1] == points[_start])
            {
                points.RemoveAt(points.Count - 1);
            }

            // The end is the index after the last point, and so also the start of the next
            // contour.
            _start = points.Count;
            outline.Ends.Add(_start);
        }
    }
}
