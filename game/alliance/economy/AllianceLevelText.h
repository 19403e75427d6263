#pragma once

/// Says which level the alliance needs for something: by its name, or by its number where the table has none.
std::string allianceLevelNeededText(int level);
