namespace Ostrel.Templates;

/// <summary>An asset that is made from a text file, such as the data of a figure.</summary>
public interface ITextAsset<TSelf>
    where TSelf : ITextAsset<TSelf>
{
    /// <summary>The root element of such files, by which the packer knows what to check them as; none if they are no XML.</summary>
    static virtual string RootElement => "";

    /// <param name="text">What stands in the file.</param>
    /// <param name="file">Its name, for messages.</param>
    /// <param name="assets">Where what it names is found.</param>
    static abstract TSelf Parse(string text, string file, IAssetSource assets);
}
