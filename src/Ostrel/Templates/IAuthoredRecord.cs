namespace Ostrel.Templates;

/// <summary>Marks plain classes whose objects templates hold inside a component, such as the entries of a list. Each copy gets its own.</summary>
public interface IAuthoredRecord;
