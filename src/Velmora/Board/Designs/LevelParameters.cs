namespace Velmora.Board.Designs;

/// <summary>Settings found by name.</summary>
internal static class LevelParameters
{
    /// <summary>The parameter of that name. One that is missing is added with its defaults.</summary>
    public static LevelParameter GetOrAdd(this List<LevelParameter> parameters, string name)
    {
        if (parameters.TryFind(name) is { } known)
        {
            return known;
        }

        var added = new LevelParameter(name);
        parameters.Add(added);
        return added;
    }

    public static LevelParameter? TryFind(this List<LevelParameter> parameters, string name)
    {
        foreach (var parameter in parameters)
        {
            if (parameter.name == name)
            {
                return parameter;
            }
        }

        return null;
    }

    public static List<LevelParameter> CloneAll(this List<LevelParameter> parameters) => parameters.ConvertAll(parameter => parameter.Clone());
}
