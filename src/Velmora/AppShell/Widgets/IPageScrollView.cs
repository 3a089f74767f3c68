namespace Velmora.AppShell.Widgets;

/// <summary>What a row of dots can lead to a page.</summary>
public interface IPageScrollView
{
    void ShowPage(int index);
}
