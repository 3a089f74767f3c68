/*
 * Runs a whole build and prints its outcome. Run calls Pack, which locks the output folder, builds
 * the content tree, adds fonts and sounds to it and hands it to PackRun. Mistakes come back as
 * lines of text, whether returned or thrown, and Run answers true if there are none. Publish goes
 * a shorter way: it makes just the bundle of the settings, from a tree built for players, and
 * writes it into another folder.
 */
using System.Diagnostics;
using Packer.Checks;
using Packer.Pictures;
using Packer.Tree;
using Synth;
using Synth.Recipes;

namespace Packer;

/// <summary>Packs everything once and tells what came of it.</summary>
internal static class Job
{
    /// <returns>Whether there was no mistake.</returns>
    public static bool Run(string content, string output, string? fonts)
    {
        var time = Stopwatch.StartNew();
        string[] mistakes = [.. Pack(content, output, fonts)];
        foreach (string mistake in mistakes)
        {
            Console.WriteLine(mistake);
        }

        if (mistakes.Length == 0)
        {
            Console.WriteLine($"Content packed in {time.ElapsedMilliseconds} ms.");
        }

        return mistakes.Length == 0;
    }

    /// <summary>Writes the settings into a copy of the packed content without what a developer only tries out, and tells what of his goes along.</summary>
    /// <returns>Whether there was no mistake.</returns>
    public static bool Publish(string content, string output)
    {
        try
        {
            var tree = new ContentTree(content, isForPlayers: true);
            // Exactly one folder must have this path, else Single throws an exception that the
            // catch below doesn't take.
            var settings = tree.Folders.Single(static folder => folder.Path == SettingsCheck.Folder);
            Output.Write(Path.Combine(output, settings.BundleName), BundleMaker.Make(settings));
            if (string.Join(", ", tree.LocalNames) is { Length: > 0 } names)
            {
                Console.WriteLine($"Players get these of your own settings, too: {names}");
            }

            return true;
        }
        catch (Mistake mistake)
        {
            Console.WriteLine(mistake.Message);
            return false;
        }
    }

    private static IEnumerable<string> Pack(string content, string output, string? fonts)
    {
        // The lock is held until the method returns, so it covers the sounds, the icon and the
        // whole run with its state file.
        using var _ = Output.Lock(output);
        try
        {
            var tree = new ContentTree(content);
            if (fonts != null)
            {
                // Fonts and sounds must be in the tree before PackRun starts, since it packs and
                // checks the folders it finds there.
                tree.Add("Packaged/Fonts", Directory.GetFiles(fonts, "OpenSans-*Bold.ttf", SearchOption.AllDirectories));
            }

            using (var progress = new Progress("Making the sounds"))
            {
                foreach (var sounds in SoundFiles.Update(content, Path.Combine(output, ".sounds"), progress))
                {
                    tree.Add(sounds.Key, sounds);
                }
            }

            IconFile.Update(content, output);
            return new PackRun(tree, output).Run();
        }
        catch (RecipeException mistake)
        {
            return [mistake.Message];
        }
        catch (Mistake mistake)
        {
            return [mistake.Message];
        }
        catch (AggregateException errors) when (errors.Flatten().InnerExceptions.All(error => error is Mistake))
        {
            return errors.Flatten().InnerExceptions.Select(mistake => mistake.Message);
        }
    }
}
