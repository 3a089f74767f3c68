using System.Globalization;
using System.Numerics;
using System.Text.Json;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.Toasts;

namespace Velmora.DebugTools.TestTables;

/// <summary>Shows the test tables row by row, and writes what a developer changes in them.</summary>
public sealed class DebugConfigController : StageletBehaviour, IUiElement, IEveryFrame
{
    private readonly List<string> m_CurrentJsonList = [];
    private string m_CurrentConfigName = "";
    private int m_CurrentIndex;
    private Scenode m_LeftContent = null!;
    private InputField m_RightContentText = null!;
    private InputField m_IDInput = null!;

    /// <summary>What the buttons of the tables are copies of.</summary>
    public Scenode ConfigItem { get; set; } = null!;

    /// <summary>Lists the tables anew; the one that was shown stays.</summary>
    public void OnWindowOpen()
    {
        m_LeftContent.DestroyChildren(atOnce: true);
        foreach (string file in TestConfigFolder.Files)
        {
            ConfigItem.Instantiate(m_LeftContent).Get<DebugConfigButtonItem>().SetData(file, SetContent);
        }
    }

    /// <summary>The row is as high as its text, so that all of it can be scrolled to.</summary>
    public void EveryFrame()
    {
        var view = m_RightContentText.Node.Parent!.Rect;
        var label = m_RightContentText.TextLabel!;
        var size = new Vector2(view.Size.X, MathF.Max(view.Size.Y, label.Layout.Height + 16));
        if (m_RightContentText.Rect.Size != size)
        {
            m_RightContentText.Rect.Size = size;
        }
    }

    protected override void OnCreate()
    {
        m_LeftContent = Node.Find("Files/Content");
        m_RightContentText = Node.Get<InputField>("Sheet/View/Row");
        m_IDInput = Node.Get<InputField>("Actions/IDInput");
        m_RightContentText.Changed.Add(OnValueChanged);
        m_IDInput.Submitted.Add(_ => OnJump());
        Node.Get<Button>("Close").Clicked.Add(() => Node.SetActive(false));
        Node.Get<Button>("Pages/Last").Clicked.Add(() => ShowContent(m_CurrentIndex == 0 ? m_CurrentJsonList.Count - 1 : m_CurrentIndex - 1));
        Node.Get<Button>("Pages/Next").Clicked.Add(() => ShowContent(m_CurrentIndex == m_CurrentJsonList.Count - 1 ? 0 : m_CurrentIndex + 1));
        Node.Get<Button>("Actions/Jump").Clicked.Add(OnJump);
        Node.Get<Button>("Actions/Save").Clicked.Add(OnSave);
    }

    /// <summary>Reads a table anew; what was changed and not saved is gone.</summary>
    private void SetContent(string name)
    {
        m_CurrentConfigName = name;
        m_CurrentJsonList.Clear();
        try
        {
            m_CurrentJsonList.AddRange(TableText.Split(TestConfigFolder.Read(name)));
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            m_CurrentConfigName = "";
            ToastManager.Instance.ShowMessage($"{name}: {error.Message}");
        }

        ShowContent(0);
    }

    /// <param name="index">The row; a table without rows has none to show.</param>
    private void ShowContent(int index)
    {
        m_CurrentIndex = index;
        bool isThere = index >= 0 && index < m_CurrentJsonList.Count;
        m_RightContentText.Text = isThere ? m_CurrentJsonList[index] : "";
        Node.Get<Label>("Name").Text = Path.GetFileNameWithoutExtension(m_CurrentConfigName) is { Length: > 0 } name ? $"Test tables · {name}" : "Test tables";
        Node.Get<Label>("Pages/Current").Text = isThere ? (index + 1).ToString(CultureInfo.InvariantCulture) : "";
        Node.Get<Label>("Pages/Total").Text = m_CurrentConfigName.Length == 0 ? "" : $" / {m_CurrentJsonList.Count}";
        Node.Get<ScrollView>("Sheet/View").Offset = Vector2.Zero;
    }

    private void OnValueChanged(string text)
    {
        if (m_CurrentIndex >= 0 && m_CurrentIndex < m_CurrentJsonList.Count)
        {
            m_CurrentJsonList[m_CurrentIndex] = text;
        }
    }

    private void OnJump()
    {
        if (int.TryParse(m_IDInput.Text, CultureInfo.InvariantCulture, out int row) && row >= 1 && row <= m_CurrentJsonList.Count)
        {
            ShowContent(row - 1);
        }
    }

    /// <summary>Writes all rows, or none: one that can't be read leaves the file as it was.</summary>
    private void OnSave()
    {
        if (m_CurrentJsonList.Count == 0)
        {
            return;
        }

        try
        {
            TestConfigFolder.Write(m_CurrentConfigName, TableText.Join(m_CurrentJsonList));
            ToastManager.Instance.ShowMessage($"{m_CurrentConfigName} is saved.");
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            ToastManager.Instance.ShowMessage(error.Message);
        }
    }
}
