namespace Ostrel.Text;

/// <summary>How a character behaves where texts of both directions meet.</summary>
internal enum WritingKind : byte
{
    Left,
    Right,

    /// <summary>Like <see cref="Right"/>, but numbers after it are read otherwise.</summary>
    Arabic,
    Number,
    ArabicNumber,

    /// <summary>Joins two numbers, such as a minus.</summary>
    Sign,

    /// <summary>Joins two numbers of any kind, such as a comma.</summary>
    Separator,

    /// <summary>Belongs to the number beside it, such as a percent sign.</summary>
    Unit,

    /// <summary>Follows the character before it.</summary>
    Mark,
    Neutral,
}
