using System.Diagnostics;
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

    private static IEnumerable<string> Pack(string content, string output, string? fonts)
    {
        using var _ = Output.Lock(output);
        try
        {
            var tree = new ContentTree(content);
            if (fonts != null)
            {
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
