using System.Collections.Concurrent;
using Synth.Coding;
using Synth.Mixing;
using Synth.Recipes;

namespace Synth;

/// <summary>The finished sounds, each made only when its recipe has changed.</summary>
public static class SoundFiles
{
    private static readonly TimeSpan LongestIdle = TimeSpan.FromDays(7);

    /// <summary>Makes what is missing.</summary>
    /// <param name="content">The content folder; recipes lie anywhere in it.</param>
    /// <param name="cache">Where finished files are kept from one run to the next.</param>
    /// <param name="progress">Hears the share that is done.</param>
    /// <returns>For each resource folder the files that belong into it; a file's name is the resource's.</returns>
    /// <exception cref="RecipeException">A recipe that cannot be read.</exception>
    public static ILookup<string, string> Update(string content, string cache, IProgress<double> progress)
    {
        var tracks = new RecipeBook(content).Tracks;
        var files = tracks.ToDictionary(track => track, track => Path.Combine(cache, track.Digest, track.Name + ".qoa"));

        // One at a time, the longest first, so that the pieces of music are spread over the processors.
        var missing = tracks.Where(track => !File.Exists(files[track])).OrderByDescending(track => track.Notes.Count).ToArray();
        int notes = missing.Sum(track => track.Notes.Count), played = 0;
        Parallel.ForEach(Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering), track =>
        {
            string file = files[track];
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file + ".new", QoaEncoder.Encode(Studio.Render(track)));
            File.Move(file + ".new", file, overwrite: true);
            progress.Report((double)Interlocked.Add(ref played, track.Notes.Count) / notes);
        });
        RemoveOld(cache, tracks);
        return tracks.ToLookup(track => track.Folder, track => files[track]);
    }

    /// <summary>Sounds of an earlier state may come back soon, for instance when a change is taken back.</summary>
    private static void RemoveOld(string cache, IEnumerable<Track> tracks)
    {
        var used = tracks.Select(track => track.Digest).ToHashSet();
        foreach (var folder in Directory.CreateDirectory(cache).EnumerateDirectories())
        {
            if (!used.Contains(folder.Name) && DateTime.UtcNow - folder.LastWriteTimeUtc > LongestIdle)
            {
                folder.Delete(recursive: true);
            }
        }
    }
}
