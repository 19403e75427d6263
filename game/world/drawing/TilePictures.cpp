/*
 * Turns a tile's kind, state and level into the names of picture files, rows of the table of looks
 * and lists of city pictures. The functions keep nothing between calls: they read the tile, the
 * width of the map and the data tables. An object that covers four tiles is drawn in quarters, and
 * a tile's distance from the main index tells which quarter it shows.
 */
#include "game/world/drawing/TilePictures.h"

#include "game/common/Castles.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr auto plainPicture = "0022.png";

/// Which tile of a large object it is: the main one, then left, top and right. -1 for none of them.
int quarterOf(const WorldCityInfo& tile) {
    int width = world().mapWidth;
    int before = tile.getMainIndex() - tile.cityIndex;
    // On a map 1200 wide with the main tile at 5000, tile 4999 gives 1, tile 3799 gives 2 and tile
    // 3800 gives 3.
    return before == 0 ? 0 : before == 1 ? 1 : before == width + 1 ? 2 : before == width ? 3 : -1;
}

std::string numbered(int number) { return fmt::format("{}.png", number); }

}  // namespace

std::string resourcePicture(int resourceType) {
    switch (resourceType) {
        case Resource::Wood: return "0017.png";
        case Resource::Stone: return CCCommonUtils::getVillageIconByLevel(0);
        case Resource::Iron: return "0019.png";
        case Resource::Food: return "0020.png";
        case Resource::Silver: return "0041.png";
        case Resource::Gold: {
            constexpr auto firstLordLevel = "100101";  // its row names the picture
            std::string name{rowFor(firstLordLevel)->text("resource")};
            return name.empty() ? "0021.png" : name + ".png";
        }
        default: return plainPicture;
    }
}

std::string getSpriteName(const WorldCityInfo& tile) {
    switch (tile.cityType) {
        case OccupiedTile: return "093.png";
        case ResourcePoint: return resourcePicture(tile.resourceType);
        // The quarters 0 to 3 give 0013.png to 0016.png. A tile that is none of the four gets
        // 0011.png.
        case Relic: return fmt::format("00{}.png", quarterOf(tile) < 0 ? 11 : 13 + quarterOf(tile));
        case ZodiacBuilding:
        case Trebuchet: return "Twelve_dizuo.png";
        case Village: return CCCommonUtils::getVillageIconByLevel(tile.resourceLevel);
        case WelfareTown:
            // Only the levels 1 to 3 have a picture of their own, so the level is checked before
            // it goes into the name.
            return tile.welfareLevel >= 1 && tile.welfareLevel <= 3 ? fmt::format("town_fuli{}.png", tile.welfareLevel)
                                                                    : plainPicture;
        case FishingGround: return "buyu_di.png";
        default: return plainPicture;
    }
}

const char* towerPicture(WorldCityType kind, int state) {
    using enum AllianceBuildingRef::State;
    if (kind == AllianceBanner) return state == Empty || state == Manned ? "allianceBanner.png" : "allianceBannerBad.png";
    return state == Empty ? "allianceTower.png" : "allianceTowerBad.png";
}

int getPicIdByCityInfo(const WorldCityInfo& tile) {
    using enum AllianceBuildingRef::State;
    // The values count up from 44990 and are the row numbers themselves: Fortress is 44996 and
    // FortressRuin 44998. A name put in between would shift the rows of those after it.
    enum Look { WarehouseSite = 44990, Warehouse, StoneMine, WoodMine, IronMine, FoodMine, Fortress, FortressSite, FortressRuin };
    if (tile.cityType == AllianceSuperMine) {
        using enum WorldResourceTypeLord;
        auto yield = tile.superMine.tres;
        // Wood shares the last branch with whatever yield isn't named here.
        return yield == Stone ? StoneMine : yield == Iron ? IronMine : yield == Food ? FoodMine : WoodMine;
    }
    if (tile.cityType == AllianceWarehouse) return tile.warehouse.twstat <= Unfinished ? WarehouseSite : Warehouse;
    int state = tile.fortress.tstat;
    // The ruin is a range from Damaged to Falling, both included, so this depends on the order in
    // which the states are declared.
    return state == Rising || state == Unfinished ? FortressSite : state >= Damaged && state <= Falling ? FortressRuin : Fortress;
}

std::vector<CityPicture> getCityPicArr(int part, int level, bool isKing, int skin) {
    constexpr int castleLooks = 44099, kingsLook = 44999, firstPicture = 41, none = -1;
    // A skin goes before the king's look, and that before the castle's level. A castle of level 5
    // without either uses row 44104.
    auto* look = rowFor(skin != none ? skin : isKing ? kingsLook : castleLooks + level);
    int basics = look->integer("Basics");
    std::string style{look->text("isNewStyle")};

    std::vector<CityPicture> pictures;
    // Each look has four pictures in a row, one for each part: Basics 2 and part 1 give 50.png. An
    // empty style counts as "0" only without a skin.
    if (basics != none && (style == "0" || (style.empty() && skin == none)))
        pictures.push_back({numbered(basics * 4 + part + firstPicture), {}});
    // The additions belong to the main tile alone, or each quarter would draw them again.
    if (basics != none && part == 0) {
        for (auto& added : CCCommonUtils::splitString(look->text("addPic"), "|")) {
            int number = 0;
            Vec2 place;
            // An entry such as "7:-100.5,20" puts 7.png at 91, 212. One that doesn't yield all
            // three numbers is left out.
            if (std::sscanf(added.c_str(), "%9d:%f,%f", &number, &place.x, &place.y) == 3)
                pictures.push_back({numbered(number), {std::trunc(place.x + 192), std::trunc(place.y + 192)}});
        }
    }
    // Reached only when Basics is -1. The parts 0 to 3 then show 41.png to 44.png.
    if (pictures.empty() && style == "0") pictures.push_back({numbered(part + firstPicture), {}});
    return pictures;
}

std::vector<CityPicture> getCityPicArr(const WorldCityInfo& tile, int level, int skin) {
    // A tile outside the four quarters (-1) is treated as the main one.
    return getCityPicArr(std::max(quarterOf(tile), 0), level, OfficeInfo::isKing(world().holderOf(tile.playerName).officer),
                         skin);
}

std::string getResNameByType(WorldResourceTypeLord type) {
    switch (type) {
        case WorldResourceTypeLord::Wood: return textFor(Text::allianceSawmill);
        case WorldResourceTypeLord::Stone: return textFor(Text::allianceQuarry);
        case WorldResourceTypeLord::Iron: return textFor(Text::allianceIronMine);
        case WorldResourceTypeLord::Food: return textFor(Text::allianceFarm);
        default: return {};
    }
}
