/*
 * Measures how many bytes a frame allocates while a list of 2,000 messages scrolls. Run opens the
 * contact window in a windowless game, fills the conversation and rolls its scroll view twice
 * through the local Roll: first unmeasured, then between two readings of the allocation counter.
 * Everything has to stay on one thread, as that counter covers only the calling thread.
 */
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.Windows;
using Velmora.Social.Support;
using Velmora.StartUp;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Benchmarks;

/// <summary>Rolling through a long talk with the support.</summary>
public sealed class Chatting : Benchmark
{
    private const int Messages = 2000;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        using var game = new WindowlessGame(ContentLocation.Find());
        VelmoraGame.Prepare();
        PopWindowBuilder.Pop(PopName.GameContactUsPanel);
        var place = UIManager.Instance.GetOpenedWindow<GameContactUsPanelController>()!.Node.Find("ContactUS/MidImage");
        // Texts run from one to seven sentences (i = 6 gives seven, i = 7 one again), so
        // neighbouring rows differ in length; the two message types take turns.
        new Conversation(place).Show(Enumerable.Range(0, Messages).Select(static i => new UserComplainMessage
        {
            Message = string.Join(' ', Enumerable.Repeat("The sofa has moved again.", 1 + i % 7)),
            MessageType = (UserComplainMessage.Types.MessageType)(i % 2),
            CreatedAt = 1_700_000_000_000 + (ulong)i * 60_000,
        }));
        var view = place.Get<ScrollView>("ScrollView");

        // By then every row has held one of the longest texts.
        Roll(3000);
        const int frames = 600;
        long before = GC.GetAllocatedBytesForCurrentThread();
        Roll(frames);
        yield return new Figure("chat.scroll-bytes-per-frame", (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames, "bytes");

        void Roll(int count)
        {
            for (int i = 0; i < count; i++)
            {
                view.Offset -= new System.Numerics.Vector2(0, 40);
                game.Frame();
                Painter.DrawFrame();
            }
        }
    }
}
