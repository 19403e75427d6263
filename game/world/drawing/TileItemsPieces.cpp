// How the pieces look.

#include "game/base/Lists.h"
#include "game/models/world/OfficeInfo.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/FieldMonsters.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace MapPieces;
using enum BatchTagType;
using Kind = WorldCityType;

namespace {

/// A light along the map's edge, on the tile or a few tiles beyond it.
Node* makeEdgeLight(BatchTagType type, const WorldCityInfo& tile) {
    // A skew of 26.5 degrees rises by about one for every two across, which lets the flat picture
    // follow the slanted edge of the map.
    constexpr float slope = 26.5f;
    float beyond = type == EdgeBeyond || type == EdgeBeyondCorner ? 3 : 0;
    int x = int(tile.cityPos.x), y = int(tile.cityPos.y);
    // The corner types are never columns. On tile (0, 0) EdgeLight therefore runs along the column
    // and EdgeLightCorner along the row, so the two together light both edges that meet there.
    bool isColumn = (type == EdgeLight || type == EdgeBeyond) && (x == 0 || x == world().mapWidth - 1);

    Vec2 point = tile.cityPos, offset;
    if (isColumn) {
        // Moves away from the map on either side: with EdgeBeyond, x = 0 becomes -3 and the last
        // column lands three further out.
        point.x += x == 0 ? -beyond : beyond;
        offset = x == 0 ? Vec2{-192, 0} : Vec2{0, -96};
    } else if (y == 0 || y == world().mapHeight - 1) {
        point.y += y == 0 ? -beyond : beyond;
        offset = y == 0 ? Vec2{192, 0} : Vec2{0, -96};
    }
    // A column is anchored at its lower left corner and a row at its lower right, and the two are
    // skewed in opposite directions.
    auto* light = picture("edge_light_0.png", world().getViewPoint(point, tile.serverId) + offset, 1, {isColumn ? 0.f : 1.f, 0});
    light->setSkew(0, isColumn ? slope : -slope);
    loopFrames(light, "edge_light_", 0, 0.1f);
    return light;
}

/// The office or the guardianship of a tile's holder.
struct Office {
    // Relies on the order of BatchTagType: the guardian pieces must come after the officer pieces
    // for this comparison to tell them apart.
    Office(const WorldCityInfo& tile, BatchTagType piece) : isGuardian(piece >= GuardianTitle) {
        auto& holder = world().holderOf(tile.playerName);
        // The guardian's id is the part before the first semicolon, so "7;100" gives "7". Without
        // a semicolon find returns npos and substr keeps the whole text.
        id = isGuardian ? holder.guardian.substr(0, holder.guardian.find(';')) : holder.officer;
        offset = tile.cityType == Kind::Village ? Vec2{120, 60}
                                                : Vec2{valueAtLevel("autograph_heigh", "width", holder.level), 180};
        // A guardian's title sits 60 lower than an officer's, for example at 120 instead of 180 on
        // a city.
        if (isGuardian) offset.y -= 60;
    }
    // Officer ids beyond lastOfHonour count as slaves; a guardian is never one.
    bool isSlave() const { return !isGuardian && integerOf(id) > OfficeInfo::lastOfHonour; }

    bool isGuardian;
    std::string id;
    Vec2 offset;
};

/// Plants a pole behind a flag: a mere square on the grass would look like a button.
void hangOnPole(Sprite& flag) {
    constexpr float clothOfPole = 112;  // as high as the flags that the pole is drawn for
    auto [width, height] = flag.getContentSize();
    // The pole is a child of the flag, so it shares the flag's scale and goes away with it. Its
    // own scale follows the unscaled picture: a flag 224 high gets a pole at scale 2. The z-order
    // of -1 puts it behind the cloth.
    flag.addChild(picture("flag_pole.png", {width / 2, height / 2}, height / clothOfPole), -1);
}

Vec2 flagOffsetOf(const WorldCityInfo& tile) {
    switch (tile.cityType) {
        case Kind::Trebuchet:
        case Kind::ZodiacBuilding: return {-207, -20};
        case Kind::Throne: return {-284, -245};
        case Kind::AllianceSuperMine: return {-202, tile.superMine.tres == WorldResourceTypeLord::Food ? 10.f : 20.f};
        case Kind::AllianceWarehouse: return {-212, 25};
        case Kind::AllianceFortress: return {-20, 176};
        default: return {-197, 10};
    }
}

}  // namespace

// Builds the picture without tagging or adding it, which addBatchItem does afterwards. Null sends
// addBatchItem on to startParticles, which is how types made of effects alone are drawn. A flag
// without a usable picture also ends there, and no effects start for it.
Node* TileItems::makePiece(BatchTagType type, const WorldCityInfo& tile, Vec2 place) {
    Vec2 at = viewPointOf(tile);
    switch (type) {
        case LevelBadge:
            // A starting place: painters that put the badge beside a name move it afterwards.
            return picture("building_level_overlay.png", at + (tile.cityType == Kind::PlayerCity ? Vec2{30, 10} : Vec2{40, -40}),
                           1.2f);
        case LevelBg: return picture("world_lv_bg.png", at + Vec2{-45, -55});
        case AllianceLevelBg: return picture("allance_lv_bg.png", at + Vec2{-45, -55});
        case VerifiedBadge: return picture("renzheng.png", place, 1, leftMiddle);
        case ActivityPrompt: {
            constexpr Vec2 middleOfPennon{0.5f, 0.81f};  // its pole reaches down to the countdown's board
            return picture("prompt.png", at + Vec2{192, 384}, 1, middleOfPennon);
        }
        case CityProtect:
        case VillageProtect: return makeShield(type, tile);
        case CrossProtect: return makeCrossShield(tile);
        case AllianceFlag: return makeFlag(tile);
        case EdgeLight:
        case EdgeLightCorner:
        case EdgeBeyond:
        case EdgeBeyondCorner: return makeEdgeLight(type, tile);
        case MonsterAttack:
        case MonsterDeath:
        case MonsterIdle: return makeFieldMonster(m_view, tile, type);
        case OfficerTitle:
        case GuardianTitle: {
            Office office(tile, type);
            return picture(office.isSlave() ? "title_slave.png" : "title_officer.png", at + office.offset, 1.2f);
        }
        case OfficerIcon:
        case GuardianIcon: {
            Office office(tile, type);
            return picture("icon_" + office.id + ".png", at + office.offset, 0.6f);
        }
        case TrebuchetAttack: {
            // Same picture, place and anchor as the resting arm that paintTrebuchet draws, so the
            // moving arm lies exactly over it.
            auto* arm = picture("dj_1.png", at + Vec2{-151, 70}, 1, {});
            loopFrames(arm, "dj_", 1, 0.2f);
            return arm;
        }
        default: return makeSparePiece(type, tile, place);
    }
}

void TileItems::startParticles(BatchTagType type, const WorldCityInfo& tile) {
    int index = tile.cityIndex;
    // A tile's own point suits things that cover one tile; raised is the middle of a building that
    // covers four.
    Vec2 at = viewPointOf(tile), raised = at + toMiddleOfFour;
    // The effects carry the tag of their piece, so delBatchItem removes the whole series at once.
    auto series = [&](std::string_view name, int count, Vec2 place) { addParticles(type, index, name, 1, count, place); };
    switch (type) {
        case CityFire: return series("CityFire_", 4, tile.cityType == Kind::Village ? at : raised);
        case WarFire: return series("WarFire_", 5, WorldGeometry::isFourGrid(tile.cityType) ? raised : at);
        case KingCityProtect: return series("KingCityProtect_", 2, at);
        case OfficerParticle:
        case GuardianParticle: {
            Office office(tile, type);
            // The same Office offset is used for title, icon and effects, which keeps the three
            // together.
            return series(office.isSlave() ? "Slave_" : "Official_", 3, at + office.offset);
        }
        case CityBoss:
            // The five effects are split by height: two at 230, two at 30, and the last one off to
            // the side.
            addParticles(type, index, "CityBoss_", 1, 2, at + Vec2{0, 230});
            addParticles(type, index, "CityBoss_", 3, 4, at + Vec2{0, 30});
            addParticle(type, index, "CityBoss_5", at + Vec2{-32, 102});
            return;
        default: return startSpareParticles(type, tile);
    }
}

Node* TileItems::makeShield(BatchTagType type, const WorldCityInfo& tile) {
    using namespace actions;
    constexpr int faint = 155;
    bool isThrone = type == CityProtect && tile.cityType == Kind::Throne;
    // The throne's extra effects have a tag of their own. makeCrossShield asks for the same ones,
    // and addBatchItem does not start them twice while they last.
    if (isThrone) addBatchItem(KingCityProtect, tile.cityIndex);
    float height = isThrone ? 242 : type == CityProtect ? 212 : 48;
    auto* shield = picture("protect.png", viewPointOf(tile) + Vec2{0, height}, isThrone ? 2 : type == CityProtect ? 1 : 0.65f);
    shield->setOpacity(faint);
    // One round takes 3.6 seconds: 1.2 of waiting, 0.6 to full, 0.6 of waiting and 1.2 back. It
    // ends at the opacity set above, so the loop repeats without a jump.
    shield->runAction(repeatForever(sequence({delay(1.2f), fadeIn(0.6f), delay(0.6f), fadeTo(1.2f, faint)})));
    return shield;
}

Node* TileItems::makeCrossShield(const WorldCityInfo& tile) {
    // Offsets from the shield's middle; Protect_CS_2 is listed twice to show at two places.
    constexpr std::pair<const char*, Vec2> sparks[] = {{"Collection_Out_2", {0, 30}},
                                                       {"Protect_CS_1", {-20, 50}},
                                                       {"Protect_CS_2", {-30, 0}},
                                                       {"Protect_CS_3", {}},
                                                       {"Protect_CS_2", {8, 12}}};
    bool isThrone = tile.cityType == Kind::Throne;
    if (isThrone) addBatchItem(KingCityProtect, tile.cityIndex);
    Vec2 place = viewPointOf(tile) + Vec2{0, isThrone ? 252.f : 212.f};
    // These are started here because addBatchItem skips startParticles once it gets a picture.
    // They use the CrossProtect tag and so leave together with the shield.
    for (auto [name, offset] : sparks) addParticle(CrossProtect, tile.cityIndex, name, place + offset);
    return picture("cs_protect.png", place, isThrone ? 2 : 0.7f);
}

Node* TileItems::makeFlag(const WorldCityInfo& tile) {
    bool isFortress = tile.cityType == Kind::AllianceFortress, isWarehouse = tile.cityType == Kind::AllianceWarehouse;
    bool isStore = isWarehouse || tile.cityType == Kind::AllianceSuperMine;
    // Alliance buildings carry their icon on the tile, while the other kinds take it from the
    // holder's record.
    auto& icon = isFortress || isStore ? tile.territoryIcon : world().holderOf(tile.playerName).allianceIcon;
    // Icons with "Alliance" in their name and icons without a loaded frame give no flag.
    if (icon.find("Alliance") != std::string::npos || !CCLoadSprite::getSF(icon + ".png")) return nullptr;

    Vec2 place = viewPointOf(tile) + flagOffsetOf(tile);
    auto* flag = picture(icon + ".png", place);
    // The picture may be the small one of lists: it is scaled as if it were as high as a flag.
    constexpr float fullHeight = 160;
    // Dividing by the picture's height makes the result independent of it: at 0.4, pictures 80 and
    // 160 high are scaled by 0.8 and 0.4, and both end up 64 high.
    flag->setScale((isFortress ? 0.272f : isStore ? 0.32f : 0.4f) * fullHeight / flag->getContentSize().height);
    // A fortress flag is slanted and has no pole; the others stay upright and get one.
    if (isFortress) flag->setSkew(0, -26.5f);
    else hangOnPole(*flag);
    // A super mine shares the warehouse's flag size but gets no flag effects.
    if (isFortress || isWarehouse) m_view.effects().addFlagPar(icon, place, tile.cityIndex);
    return flag;
}
