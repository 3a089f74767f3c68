using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Velmora.Server.Storage;

/// <summary>
/// What the server remembers. SQL is written with its values in place, as in <c>$"… WHERE id = {id}"</c>, and they never become part of its text.
/// </summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];
    private readonly Lock turn = new();

    /// <exception cref="SqliteException">The file can't be opened. One that is damaged has been put aside, and a new one begun.</exception>
    public Database(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Open();
        }
        catch (SqliteException error) when (error.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB)
        {
            Close();
            File.Move(file, file + ".damaged", overwrite: true);
            File.Delete(file + "-wal");
            Open();
        }
    }

    /// <summary>One call at a time; what it writes holds if it ends well, and nothing of it if it doesn't.</summary>
    public T InTurn<T>(Func<T> work)
    {
        lock (turn)
        {
            Write($"BEGIN IMMEDIATE");
            try
            {
                var result = work();
                Write($"COMMIT");
                return result;
            }
            catch
            {
                // On a full disk it has been taken back already.
                if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
                {
                    Write($"ROLLBACK");
                }

                throw;
            }
        }
    }

    /// <summary>Returns how many rows it has changed.</summary>
    public int Write(FormattableString sql) => Prepare(sql).ExecuteNonQuery();

    public List<T> Read<T>(FormattableString sql, Func<SqliteDataReader, T> readRow)
    {
        using var reader = Prepare(sql).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            rows.Add(readRow(reader));
        }

        return rows;
    }

    /// <summary>The first column of the first row; null when there is none.</summary>
    public long? TryGetNumber(FormattableString sql) => Prepare(sql).ExecuteScalar() as long?;

    public void Dispose()
    {
        lock (turn)
        {
            Close();
        }
    }

    private SqliteCommand Prepare(FormattableString sql)
    {
        if (!commands.TryGetValue(sql.Format, out var command))
        {
            command = connection.CreateCommand();
            string[] names = [.. Enumerable.Range(0, sql.ArgumentCount).Select(static number => "@" + number.ToString(CultureInfo.InvariantCulture))];
            command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, [.. names]);
            foreach (string name in names)
            {
                command.Parameters.Add(new SqliteParameter(name, null));
            }

            commands.Add(sql.Format, command);
        }

        for (int i = 0; i < sql.ArgumentCount; i++)
        {
            command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        }

        return command;
    }

    private void Open()
    {
        connection.Open();

        // Changes go to a file beside it first: nothing waits for the disk, and a sudden end costs the last moments but never the rest.
        Write($"PRAGMA journal_mode = WAL");
        Write($"PRAGMA synchronous = NORMAL");
        InTurn(() =>
        {
            long version = TryGetNumber($"PRAGMA user_version") ?? 0;
            foreach (string step in Schema.Steps.Skip((int)version))
            {
                using var command = connection.CreateCommand();
                command.CommandText = step + $"; PRAGMA user_version = {++version}";
                command.ExecuteNonQuery();
            }

            return version;
        });
    }

    private void Close()
    {
        foreach (var command in commands.Values)
        {
            command.Dispose();
        }

        commands.Clear();
        connection.Dispose();
    }
}
