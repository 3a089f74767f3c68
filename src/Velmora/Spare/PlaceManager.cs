/*
 * Holds places in a dictionary kept through PerGame; setting an id again replaces its place, and
 * an unknown id gives null.
 */
using Ostrel.Hosting;

namespace Velmora.Spare;

/// <summary>The places of a room by their ids.</summary>
public static class PlaceManager
{
    private static readonly PerGame<Dictionary<int, Place>> Places = new(static () => []);

    public static Dictionary<int, Place> DicPlace => Places.Value;

    public static Place? GetPlace(int placeID) => DicPlace.GetValueOrDefault(placeID);

    public static void SetPlace(int placeID, Place place) => DicPlace[placeID] = place;
}
