using System.Data;
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Velmora.Server.Storage;

/// <summary>
/// What the server remembers. SQL is written with its values in place, as in <c>$"… WHERE id = {id}"</c>, and they never become part of its text.
/// </summary>
internal sealed class Database : IDisposable
{
    /// <summary>What SQLite adds to the name of a file for the one with its latest changes.</summary>
    private const string Changes = "-wal";

    private readonly string file;
    private readonly bool mayReplace;
    private readonly Action<string> log;
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];
    private readonly Lock turn = new();

    /// <summary>Whether the file still has to be put aside.</summary>
    private bool isDamaged;
    private bool isOver;

    /// <param name="file">Where it lies.</param>
    /// <param name="mayReplace">
    /// Whether a damaged file is put aside whenever that shows, and a new one begun with what can still be read. Not beside another that works with it.
    /// </param>
    /// <param name="log">Hears of that.</param>
    /// <exception cref="SqliteException">The file can't be opened.</exception>
    public Database(string file, bool mayReplace, Action<string> log)
    {
        (this.file, this.mayReplace, this.log) = (file, mayReplace, log);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Open();
            isDamaged = mayReplace && !IsSound();
        }
        catch (SqliteException error) when (mayReplace && IsDamage(error))
        {
            isDamaged = true;
        }

        if (isDamaged)
        {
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
                    // The last time that failed.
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

    private static void Delete(string database)
    {
        File.Delete(database);
        File.Delete(database + Changes);
        File.Delete(database + "-shm");
    }

    private static bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (SqliteException error) when (error.SqliteErrorCode != SQLitePCL.raw.SQLITE_FULL)
        {
            return false;
        }
    }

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

    /// <summary>
    /// Where a sector was lost inside a page, SQLite misses rows or reads them without their values, and finds nothing wrong with that until it is asked.
    /// </summary>
    private bool IsSound()
    {
        try
        {
            return Read($"PRAGMA integrity_check(1)", static row => row.GetString(0)) is ["ok"];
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
            PutAside();
        }

        Open();
    }

    /// <summary>Where that fails, as on a full disk, the damaged file stays for the next attempt.</summary>
    private void PutAside()
    {
        string next = file + ".new", aside = file + ".damaged";
        Delete(next);
        try
        {
            using (var rescue = new Database(next, mayReplace: false, log))
            {
                rescue.TakeOver(file);
            }

            // SQLite closes a file without a word when there is no room for its last changes.
            if (File.Exists(next + Changes))
            {
                throw new SqliteException($"{file} is damaged, and there is no room for a new one.", SQLitePCL.raw.SQLITE_FULL);
            }

            // What is left of the old changes would be taken for those of the new file.
            File.Delete(file + Changes);
            File.Replace(next, file, aside);
        }
        finally
        {
            Delete(next);
        }

        isDamaged = false;
        log($"{file} was damaged and lies in {aside} now. The server goes on with what could be read of it.");
    }

    /// <summary>Table by table: a report that can't be read must not cost anybody his game.</summary>
    private void TakeOver(string damaged)
    {
        if (!Try(() => Execute($"ATTACH DATABASE '{damaged.Replace("'", "''", StringComparison.Ordinal)}' AS old")))
        {
            return;
        }

        foreach (string table in Read($"SELECT name FROM main.sqlite_schema WHERE type = 'table'", static row => row.GetString(0)))
        {
            if (!Try(() => TakeOverTable(table)))
            {
                log($"The server's '{table}' are lost.");
            }
        }
    }

    private void TakeOverTable(string table)
    {
        // An older or a newer server may have written the old one.
        string columns = string.Join(", ", Read(
            $"SELECT name FROM pragma_table_info({table}, 'main') WHERE name IN (SELECT name FROM pragma_table_info({table}, 'old'))",
            static row => row.GetString(0)));

        // Rows that have lost a value are left out. Without a condition SQLite would copy the indexes, too, and stop at a damaged one.
        Execute($"INSERT OR IGNORE INTO main.{table} ({columns}) SELECT {columns} FROM old.{table} WHERE true");
    }

    private void Execute(string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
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
                    Execute(step + $"; PRAGMA user_version = {++version}");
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
