namespace Velmora.Board.Designs;

/// <summary>A goal of a level: the template of its kind, the element that it is about, and how many.</summary>
public sealed class LevelGoalInfo
{
    public string prefabName { get; set; } = "";

    public int goalId { get; set; }

    public List<LevelParameter> parameters { get; init; } = [];

    /// <summary>The parameter of that name; one that is missing is added with its defaults.</summary>
    public LevelParameter this[string name] => parameters.GetOrAdd(name);

    public bool HasParameter(string name) => parameters.TryFind(name) != null;

    /// <summary>A copy that shares the parameters.</summary>
    public LevelGoalInfo Clone() => (LevelGoalInfo)MemberwiseClone();

    public override string ToString() =>
        DesignText.Write([("prefabName", prefabName), ("goalId", goalId)], ("parameters", DesignText.WriteAll(parameters)));

    internal static LevelGoalInfo Parse(DesignNode node) => new()
    {
        prefabName = node.GetText("prefabName"),
        goalId = node.GetInt("goalId"),
        parameters = node.GetAll("parameters", LevelParameter.Deserialize),
    };
}
