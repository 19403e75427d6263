/*
 * Draws player cities and villages on the world map. A painter is built for one tile, looks up the
 * holder's record once by the player's name, and then lays down the ground, the name with its
 * level, and the pieces that the record or the tile calls for. Fire, shields, offices and flags go
 * through addItem, while names, numbers and signatures are put straight into their layers. Time
 * limits are compared with one m_now for the whole painting.
 */
#include "game/common/Castles.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/world/WorldTiles.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/drawing/TilePainter.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace MapPieces;
using enum BatchTagType;

namespace {

// Compares with the texts of keys X000193 to X000200, eight in all, so a signature that differs by
// one character no longer counts as preset.
bool isPresetSignature(const std::string& words) {
    for (int number = 193; number <= 200; ++number)
        if (words == textFor(fmt::format("X000{}", number))) return true;
    return false;
}

class SettlementPainter : TilePainter {
public:
    using TilePainter::TilePainter;

    void paintCity() {
        // A city spans four tiles, and painting from the main one alone keeps it from being drawn
        // once for each of them.
        if (!isMainTile()) return;
        addGround(CCCommonUtils::getCityIconByLevel(m_holder.level), toMiddleOfFour, 0.8f);
        auto* name = addName(isOwn() ? textFor(Text::myCity) : m_tile.playerName, isOwn() ? -25 : -15, m_holder.level);
        // The crown stands one label height above the name's position, so the name has to be made
        // first.
        if (isOwn())
            add(m_layers.m_underItemNode, picture("huangguan.png", name->getPosition() + Vec2{0, name->getContentSize().height}));
        // The player's own city shows a signature even when none is written, since addSignature
        // falls back to a default; other cities without one get no bubble.
        if (isOwn() || !m_tile.autograph.empty()) addSignature();

        if (m_holder.fireEndTime > m_now) addItem(CityFire);
        if (m_holder.protectEndTime > m_now) addItem(CityProtect);
        if (!m_holder.officer.empty())
            for (auto piece : {OfficerTitle, OfficerIcon, OfficerParticle}) addItem(piece);
        if (!m_holder.guardian.empty())
            for (auto piece : {GuardianTitle, GuardianIcon, GuardianParticle}) addItem(piece);
        addAllegiance();
    }

    void paintVillage() {
        auto [width, height] = addGround(getSpriteName(m_tile))->getContentSize();
        // Half the ground picture's size taken off its middle gives the lower left corner, from
        // which the windmill's hub is measured.
        addWindmill(m_at - Vec2{width, height} * 0.5f);
        // A village without a player shows just its level: the return skips name, fire, shield and
        // flag.
        if (m_tile.playerName.empty()) return addLevel(m_tile.resourceLevel, m_at + Vec2{40, -40});

        addName(isOwnVillage() ? textFor(Text::myVillage) : m_tile.playerName, isOwn() ? -60 : -50, m_tile.resourceLevel);
        if (world().isVillageBurning(m_index)) addItem(CityFire);
        if (m_holder.villageProtectEndTime > m_now) addItem(VillageProtect);
        addAllegiance();
    }

private:
    bool isOwn() const { return m_holder.relation == Relation::Own; }
    // The relation is tested first, so the search through imperialInfo runs for the player's own
    // tiles alone.
    bool isOwnVillage() const {
        return isOwn() &&
               std::ranges::any_of(state().imperialInfo, [&](auto& entry) { return entry.second.worldPointId == m_index; });
    }

    /// Adds a windmill. `corner` is the lower left one of the village.
    void addWindmill(Vec2 corner) {
        int level = m_tile.resourceLevel;
        // Hub and scale are chosen apart from each other: level 3 shares its scale of 0.56 with
        // level 4 but takes the common hub {98, 138}.
        Vec2 hub = level == 2 ? Vec2{100, 128} : level == 4 ? Vec2{88, 138} : Vec2{98, 138};
        float scale = level == 2 ? 0.76f : level == 3 || level == 4 ? 0.56f : 0.66f;
        loopFrames(add(m_layers.m_underExtraNode, picture("fengche_1.png", corner + hub, scale)), "fengche_", 1, 0.1f);
    }

    void addLevel(int level, Vec2 place) {
        // addItem gives null when the badge is there already, and the number is written in either
        // case.
        if (auto* badge = addItem(LevelBadge)) badge->setPosition(place);
        add(m_layers.m_underDecorNode, text(std::to_string(level), place, 24));
    }

    /// The name with alliance and kingdom, and the level before it.
    Label* addName(const std::string& name, float height, int level) {
        constexpr int verifiedUser = 11;
        constexpr float halfBadge = 20;
        // A village takes the alliance from its holder's record, a city from the tile itself.
        auto& alliance = m_tile.cityType == WorldCityType::Village ? m_holder.allianceShortName : m_tile.allianceShortName;
        // The label moves 20 to the right to make room for the level badge. With a name 100 wide
        // it spans -30 to 70 around m_at, the level sits at -55, and a verified badge starts at
        // 72.
        auto* label = text(nameWithAlliance(alliance, name) + kingdomSuffix(), m_at + Vec2{halfBadge, height}, 22, nameColour());
        addPlate(m_layers.m_underItemNode, label);
        float halfWidth = label->getContentSize().width / 2;
        addLevel(level, m_at + Vec2{-halfWidth - 5, height});
        if (m_holder.userType == verifiedUser)
            m_items.addBatchItem(VerifiedBadge, m_index, label->getPosition() + Vec2{halfWidth + 2, 0});
        return label;
    }

    std::string kingdomSuffix() const {
        // In a cross fight the server of origin is shown even if it is the player's own; otherwise
        // a suffix marks foreign servers alone.
        if (m_tile.srcServer >= 0 && state().isCrossFight) return fmt::format("#{}", m_tile.srcServer);
        return WorldGeometry::isInSelfServer(m_tile.serverId) ? "" : fmt::format("#{}", m_tile.serverId);
    }

    Color3 nameColour() const {
        if (isOwn()) return ownColour;
        if (m_holder.relation == Relation::Ally) return allyColour;
        // During a cross fight the player's home is the source server if one is set, else the own
        // kingdom. A tile whose srcServer is 0 stays neutral.
        int home = player().crossFightSrcServerId > 0 ? player().crossFightSrcServerId : ownKingdom();
        return state().isCrossFight && m_tile.srcServer > 0 && m_tile.srcServer != home ? enemyColour : neutralColour;
    }

    void addSignature() {
        constexpr Color3 presetColour{0, 255, 0};
        auto words = m_tile.autograph.empty() ? textFor(Text::defaultCitySignature) : m_tile.autograph;
        // A conquered city bears what its conqueror has written.
        if (isOwn() && !player().autograph.empty() && player().fallInfo.getFallUpdateTime() < m_now) words = player().autograph;

        auto* label = text(words, {}, 21, isPresetSignature(words) ? presetColour : ownColour);
        // The width limit must be set before the size is read, because the board is fitted to the
        // wrapped text: 200 by 30 gives a board of 220 by 40.
        label->setMaxLineWidth(239);
        auto [width, height] = label->getContentSize();
        auto* bubble = Node::create();
        bubble->setPosition(m_at + Vec2{0, valueAtLevel("autograph_heigh", "height", m_holder.level)});
        bubble->addChild(board("qianming_zongdi.png", {}, {width + 20, height + 10}));
        bubble->addChild(label);
        addTagged(m_layers.m_autographNode, bubble, m_index);
    }

    void addAllegiance() {
        if (!m_holder.allianceIcon.empty()) addItem(AllianceFlag);
        if (m_tile.isForeigners()) addItem(CrossProtect);
        if (state().isCrossFight && m_tile.winNum > 0) m_view.effects().createWinNum(m_index);
    }

    // Initialised after the TilePainter base, so m_tile is ready when the holder is looked up.
    const PlayerTileInfo& m_holder = world().holderOf(m_tile.playerName);
};

}  // namespace

void paintSettlement(WorldMapView& view, const WorldCityInfo& tile) {
    SettlementPainter painter(view, tile);
    if (tile.cityType == WorldCityType::Village) painter.paintVillage();
    else painter.paintCity();
}
