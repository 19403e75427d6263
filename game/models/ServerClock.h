#pragma once

// How the log-in data tell the server's clock. The keys do not say what they hold.

inline constexpr auto serverTimeKey = "db_timezone_offset";  // Unix time, in seconds
inline constexpr auto timeZoneKey = "db_utc_timestamp";      // in hours
