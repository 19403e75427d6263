/*
 * Reads a JSON table as an array; whatever does not parse to one is logged and gives an empty
 * array instead of null.
 */
#include "game/castle/CityTable.h"

#include "engine/system/Files.h"
#include "engine/system/Json.h"

using namespace engine;

Array* readCityTable(std::string_view name, std::string_view step) {
    auto path = fmt::format("table/{}.json", name);
    auto* rows = dynamic_cast<Array*>(parseJson(Files::shared().read(path).value_or("")));
    if (rows) return rows;
    logError("crazy CastleLayer {} parse error: {}", step, path);
    return Array::create();
}
