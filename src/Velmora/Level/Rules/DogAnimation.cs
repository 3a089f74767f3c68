namespace Velmora.Level.Rules;

/// <summary>How the dog feels about what happens.</summary>
public enum DogAnimation
{
    amazed = 0,
    enjoy = 1,
    fail = 2,
    fear = 3,
    happy = 4,
    smile = 5,
    stand = 6,
}
