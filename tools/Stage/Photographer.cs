/*
 * Runs the game frame by frame on a clock of its own and saves what it shows at the chosen
 * moments. The public Shoot builds the hidden host and reports its lines and errors; the private
 * one opens the scene, waits until it is ready, and then steps to each moment, with Click setting
 * the mouse before each Advance.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Desktop;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Windowless;

namespace Stage;

/// <summary>Plays a scene without a window, with time and mouse moved by hand, and takes pictures of it.</summary>
internal static class Photographer
{
    /// <summary>
    /// Disposal runs backwards, so the recorder writes its sound file after the game and the host
    /// are gone. The result is the exit code: 1 if the host noted an error.
    /// </summary>
    public static int Shoot(Options options)
    {
        using var card = GraphicsCard.OpenHidden();
        using var recorder = options.Sound == null ? null : new Recorder(options.Sound);
        using var host = new WindowlessHost(ContentLocation.Find(), graphics: card, sound: recorder);
        (host.Window.Width, host.Window.Height) = options.Size;
        // Outside the window, so that nothing lies under the mouse before the first tap.
        host.Window.Pointer = new Vector2(-1);
        host.Device.Fonts = SystemFonts.OpenAll();
        host.Device.Fonts.Wait(); // Pictures show every letter from the beginning.
        using var game = new RunningGame(host);
        PageSupply.SwitchOff();
        try
        {
            Shoot(options, host, game, recorder);
        }
        finally
        {
            host.Lines.ForEach(Console.WriteLine);
        }

        return host.Errors.Any() ? 1 : 0;
    }

    private static void Shoot(Options options, WindowlessHost host, RunningGame game, Recorder? recorder)
    {
        Curtain.Open(options);
        // An error ends the waiting too, since a scene that failed might never become ready.
        while (!Curtain.IsReady && !host.Errors.Any())
        {
            Advance(host, game);
        }

        recorder?.Start();
        var film = options.Film == null ? null : new Film(options.Part ?? (0, 0, options.Size.Width, options.Size.Height));
        double time = 0;
        foreach (double moment in options.Moments)
        {
            // The time runs on from one moment to the next, which works because Options sorts
            // them. The small tolerance keeps rounding in the summed frame lengths from adding a
            // frame too many.
            for (; time < moment - 1e-6; time += WindowlessGame.FrameLength)
            {
                Click(host.Window, options, time);
                Advance(host, game);
            }

            film?.Add(moment);
            if (options.Shot == null)
            {
                continue;
            }

            string file = options.Moments.Count == 1 ? options.Shot : AddMoment(options.Shot, moment);
            PngFile.Save(Painter.TakePicture(), file);
            Console.WriteLine($"{file}: {Painter.Calls} draw calls, {Painter.Quads} quads");
        }

        film?.Save(options.Film!);
    }

    private static void Advance(WindowlessHost host, RunningGame game)
    {
        host.Clock.Advance(TimeSpan.FromSeconds(WindowlessGame.FrameLength));
        game.Frame(WindowlessGame.FrameLength);
        if (Curtain.Room != null || Curtain.Furniture != null || Curtain.IsAtHome)
        {
            // Its picture grows from frame to frame.
            using var target = new RenderTarget(host.Window.Width, host.Window.Height);
            Painter.DrawFrame(target);
        }

        host.Window.EndFrame();
    }

    /// <summary>The mouse goes to where the next click will be, and is held for a twelfth of a second.</summary>
    private static void Click(ScriptedWindow window, Options options, double time)
    {
        const double hold = .08;
        // Released unless a tap says otherwise. For a tap at 1 s the mouse arrives at 0.92, is
        // down from 1 and up again from 1.08.
        window.IsPointerDown = false;
        foreach (var (place, start) in options.Taps)
        {
            if (time >= start - hold && time < start + hold)
            {
                // Taps count from the top, the pointer from the bottom.
                window.Pointer = place with { Y = window.Height - place.Y };
                window.IsPointerDown = time >= start;
            }
        }
    }

    /// <summary>
    /// With several moments, "a.png" at 1.5 s becomes "a-1.50.png".
    /// </summary>
    private static string AddMoment(string file, double moment) => Path.Combine(
        Path.GetDirectoryName(file) ?? "",
        $"{Path.GetFileNameWithoutExtension(file)}-{moment.ToString("0.00", CultureInfo.InvariantCulture)}.png");
}
