#pragma once

#include <string>
#include <string_view>

/// What has happened in a storm. A failure shows its end, and so does a crash; with DIARY=1 all is printed as it happens.
namespace Diary {

void begin(int seed);
/// Writes what holds for the whole storm: it stands above the last lines, too.
void writeHead(std::string_view line);
void write(std::string_view line);
/// The last lines, and how to see it all again.
std::string lastPage();
void end();

}  // namespace Diary
