/*
 * Renders the tracks whose names match the given beginnings, or all, writes each as a WAV file and
 * prints a measurement of each. A track goes through Studio, then is encoded and read back, so the
 * file holds what the coding leaves of it. The exit code is 0 without complaints, 2 with some, and
 * 1 for missing arguments or a faulty recipe.
 */
using System.Collections.Concurrent;
using Ostrel.Sound;
using Synth.Coding;
using Synth.Mixing;
using Synth.Recipes;

if (args.Length < 2)
{
    Console.Error.WriteLine("""
        Synth CONTENT OUTPUT [NAME…]

        Renders the sounds whose names begin with one of those given, or all, as WAV files to listen to, just as they are heard in the game.
        Tells of each its class, length, peak, loudness, onset, mean frequency, share above 8 kHz, edges and distance from the hiss of packing,
        and what is wrong with it.
        """);
    return 1;
}

try
{
    Directory.CreateDirectory(args[1]);
    Track[] tracks = [.. new RecipeBook(args[0]).Tracks.Where(track => args.Length < 3 || args[2..].Any(track.Name.StartsWith))];
    var results = new Measurement[tracks.Length];
    // Each worker fills only the slot of its own index, so results need no lock and are printed in
    // the order of the tracks.
    Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, tracks.Length), EnumerablePartitionerOptions.NoBuffering), index =>
    {
        var track = tracks[index];
        var buffer = Studio.Render(track);
        float[] heard = new float[buffer.Length * 2];
        new ClipReader(new AudioClip(track.Name, QoaEncoder.Encode(buffer))).Read(heard, isLooping: false);
        WaveFile.Write(Path.Combine(args[1], track.Name + ".wav"), heard);
        results[index] = new Measurement(track, buffer, heard);
    });
    foreach (var result in results)
    {
        Console.WriteLine(result);
    }

    return results.All(result => result.Complaints() == "") ? 0 : 2;
}
catch (RecipeException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
