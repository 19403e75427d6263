#pragma once

struct WorldCityInfo;

/// Opens the screen that shows an alliance's building as it stands. One that is finished may have another than while it is built.
void openTerritoryDetails(const WorldCityInfo& tile);
