#pragma once

class March;

/// Whether the alliances still stand as a march needs it where it goes or stays: who was a friend may be none any more, and who
/// was attacked may have become one.
bool isWelcome(const March& march);
