namespace Velmora.ClientCore.Config;

/// <summary>A shape made of cells, its lowest row first, such as the hole in the dark layer of the tutorial.</summary>
public sealed class TableMShapeDefine : TableBase
{
    public readonly int id;
    public readonly int type;
    public readonly int shapeWidth;
    public readonly int shapeHeight;
    public readonly string shapeData = "";
    public readonly int textureWidth;
    public readonly int textureHeight;
    public readonly string shapeSpritePath = "";
    public readonly int shapePosX;
    public readonly int shapePosY;
    public readonly int radius;

    public override int GetID() => id;
}
