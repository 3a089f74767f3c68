using System.Data;
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Velmora.Server.Storage;

/// <summary>
/// What the server remembers. SQL is written with its values in place, as in <c>$"… WHERE id = {id}"</c>, and they never become part of its text.
/// </summary>
internal sealed class Database : IDisposable
{
    private readonly string file;
    private readonly bool mayReplace;
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];
    private readonly Lock turn = new();

    /// <summary>Whether the file still has to be put aside.</summary>
    private bool isDamaged;
    private bool isOver;

    /// <param name="file">Where it lies.</param>
    /// <param name="mayReplace">Whether a damaged file is put aside and a new one begun, whenever that shows. Not for who only reads beside a running server.</param>
    /// <exception cref="SqliteException">The file can't be opened.</exception>
    public Database(string file, bool mayReplace)
    {
        (this.file, this.mayReplace) = (file, mayReplace);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Open();
        }
        catch (SqliteException error) when (mayReplace && IsDamage(error))
        {
            isDamaged = true;
            BeginAnew();
        }
    }

    /// <summary>One call at a time; what it writes holds if it ends well, and nothing of it if it doesn't.</summary>
    public T InTurn<T>(Func<T> work)
    {
        lock (turn)
        {
            ObjectDisposedException.ThrowIf(isOver, this);
            try
            {
                if (connection.State != ConnectionState.Open)
                {
                    // The last time it could not be begun anew.
                    BeginAnew();
                }

                return Do(work);
            }
            catch (Exception error) when (mayReplace && (IsDamage(error) || (error is InvalidOperationException or InvalidCastException && !IsSound())))
            {
                isDamaged = true;
                BeginAnew();
                return Do(work);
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
            isOver = true;
            Close();
        }
    }

    private static bool IsDamage(Exception error) =>
        error is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB };

    private T Do<T>(Func<T> work)
    {
        Write($"BEGIN IMMEDIATE");
        try
        {
            var result = work();
            Write($"COMMIT");
            return result;
        }
        catch (Exception error) when (!IsDamage(error))
        {
            // On a full disk it has been taken back already.
            if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
            {
                Write($"ROLLBACK");
            }

            throw;
        }
    }

    /// <summary>Where a sector was lost inside a page, SQLite reads rows without values and finds nothing wrong with them until it is asked.</summary>
    private bool IsSound()
    {
        try
        {
            return Read($"PRAGMA quick_check(1)", static row => row.GetString(0)) is ["ok"];
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            return false;
        }
    }

    private void BeginAnew()
    {
        Close();
        if (isDamaged)
        {
            File.Move(file, file + ".damaged", overwrite: true);
            File.Delete(file + "-wal");
            isDamaged = false;
        }

        Open();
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
        try
        {
            connection.Open();

            // Changes go to a file beside it first: nothing waits for the disk, and a sudden end costs the last moments but never the rest.
            Write($"PRAGMA journal_mode = WAL");
            Write($"PRAGMA synchronous = NORMAL");
            Do(() =>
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
        catch
        {
            Close();
            throw;
        }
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
