namespace Velmora.Server.Storage;

/// <summary>The tables, and how those of older servers become the present ones. All times are milliseconds since 1970.</summary>
internal static class Schema
{
    /// <summary>A database remembers how many of them it has behind it: add new ones at the end and never change the others.</summary>
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE players (id INTEGER PRIMARY KEY, device_id TEXT UNIQUE, came_at INTEGER NOT NULL, read_reply INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE facebook_users (id TEXT PRIMARY KEY, name TEXT NOT NULL, player INTEGER NOT NULL, is_bound INTEGER NOT NULL);
        CREATE TABLE sessions (player INTEGER PRIMARY KEY, token TEXT UNIQUE NOT NULL, ends_at INTEGER NOT NULL, refresh_token TEXT UNIQUE NOT NULL);
        CREATE TABLE invitations (guest INTEGER PRIMARY KEY, host INTEGER NOT NULL);
        CREATE TABLE profiles (player INTEGER PRIMARY KEY, version INTEGER NOT NULL, json TEXT NOT NULL);
        CREATE TABLE payments (
            number INTEGER PRIMARY KEY, id TEXT UNIQUE NOT NULL, player INTEGER NOT NULL, product TEXT NOT NULL, status INTEGER NOT NULL,
            transaction_id TEXT UNIQUE, receipt TEXT UNIQUE);
        CREATE INDEX payments_of ON payments (player, status);
        CREATE TABLE letters (number INTEGER PRIMARY KEY, player INTEGER NOT NULL, letter TEXT NOT NULL);
        CREATE TABLE claims (player INTEGER NOT NULL, mail TEXT NOT NULL, PRIMARY KEY (player, mail)) WITHOUT ROWID;
        CREATE TABLE messages (number INTEGER PRIMARY KEY, player INTEGER NOT NULL, is_reply INTEGER NOT NULL, text TEXT NOT NULL, written_at INTEGER NOT NULL);
        CREATE INDEX messages_of ON messages (player);
        CREATE TABLE events (number INTEGER PRIMARY KEY, came_at INTEGER NOT NULL, type TEXT NOT NULL, event BLOB NOT NULL);
        """,
        """
        CREATE TABLE replaced_sessions (refresh_token TEXT PRIMARY KEY) WITHOUT ROWID;
        CREATE TABLE early_events (number INTEGER PRIMARY KEY, event BLOB NOT NULL);
        """,
        """
        ALTER TABLE replaced_sessions ADD COLUMN replaced_at INTEGER NOT NULL DEFAULT 0;
        UPDATE replaced_sessions SET replaced_at = 1000 * strftime('%s', 'now');
        """,
        """
        CREATE TABLE left_games (player INTEGER PRIMARY KEY, version INTEGER NOT NULL, json TEXT NOT NULL);
        CREATE TABLE left_claims (player INTEGER NOT NULL, mail TEXT NOT NULL, PRIMARY KEY (player, mail)) WITHOUT ROWID;
        """,
    ];
}
