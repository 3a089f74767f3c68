using Velmora.Board.Designs;

namespace Velmora.Spare;

/// <summary>Where the designers' levels lie.</summary>
public static class DesignFiles
{
    extension(LevelDesign design)
    {
        /// <summary>Saves the level in the designers' folder.</summary>
        public void WriteData()
        {
            Directory.CreateDirectory(WorldLoader.DesignFolder);
            File.WriteAllText(LevelDesign.GetFile(design.ID), design.combineJsonData());
        }

        /// <summary>Where the designers' level of that ID lies.</summary>
        internal static string GetFile(int id) => $"{WorldLoader.DesignFolder}{LevelDesign.Level_prefix}{id}{WorldLoader.json_subfix}";
    }
}
