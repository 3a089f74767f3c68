namespace Velmora.ClientCore.Plugins;

/// <summary>A player as a login service knows him.</summary>
public sealed class UserInfo
{
    public string userId = "";
    public string userName = "";

    /// <summary>Lets the game server ask the service who the player is. It must not get into any log.</summary>
    public string userToken = "";

    public string email = "";
    public int status;
    public int[] userPermissions = [];
}
