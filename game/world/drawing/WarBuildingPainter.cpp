/*
 * Draws the throne or a palace with its name, countdown, holder and notes. The state of the war is
 * worked out once, when the painter is made, and decides which of these appear. Boards and texts
 * share one layer for each kind of building, where the texts lie higher by their z, whatever the
 * order in which they are added.
 */
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/world/WorldTiles.h"
#include "game/world/drawing/TilePainter.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/drawing/WarCountdown.h"
#include "game/world/WorldController.h"

using namespace engine;
using namespace MapPieces;
using enum WorldActivityState;

namespace {

constexpr Color3 yellow = ownColour, red{255, 110, 90}, grey{173, 175, 172};

class WarBuildingPainter : TilePainter {
public:
    using TilePainter::TilePainter;

    void paint() {
        // The building covers several tiles, and is drawn from one of them so that it appears
        // once.
        if (!isMainTile()) return;
        if (m_isThrone) paintThrone();
        else paintPalace();
        if ((m_war.state == Open || m_war.state == Fighting) && !m_tile.playerName.empty()) addHolder();
        if (!world().holderOf(m_tile.playerName).allianceIcon.empty()) addItem(BatchTagType::AllianceFlag);
    }

private:
    void paintThrone() {
        add(m_layers.m_reservedNode, picture("temple_main.png", m_at + Vec2{0, 50}, 1.2f));
        // This and the other comparisons with <= count on the order in which the states are
        // declared. A state inserted before Open would show this item too.
        if (m_war.state <= Open && !GuideController::share()->isInTutorial()) addItem(BatchTagType::CityProtect);
        addCountDown({192, 104}, yellow, plainColour, m_index);
        if (m_war.state <= Closed) addNote(Text::throneIsVacant, -222);
    }

    void paintPalace() {
        addGround(getSpriteName(m_tile), toMiddleOfFour);
        // The sign hovers between the pillars. Only the name lies below the board of the palace's menu, which repeats it.
        keepHopping(add(m_panel, picture(m_tile.zodiac.pic + ".png", m_at + Vec2{0, 170})), 30);
        // The name is made before its board, which takes its width from it: 150 gives a board of
        // 170, while 80 gives the least width, 110.
        auto* name = text(WorldTiles::getWorldNameByType(m_tile.cityType, m_index), m_at + Vec2{0, 286}, 20, yellow);
        add(m_panel,
            board("chengbao_mingcheng_di2.png", name->getPosition(), {std::max(110.f, name->getContentSize().width + 20), 36}));
        add(m_panel, name, textZ);
        if (m_war.state <= Open) addItem(BatchTagType::CityProtect);
        // The palace's tag is shifted by a constant, where the throne uses its bare index. Whoever
        // looks for the label must add the same.
        addCountDown({192, 192}, red, grey, m_index + MapLayers::palaceTimeTag);
        if (m_war.state <= Closed) addNote(Text::palaceUnoccupied, 0);
    }

    /// Adds a countdown. `TileTimers` finds the time by its tag, and fills it in.
    void addCountDown(Vec2 offset, Color3 titleColour, Color3 timeColour, int timeTag) {
        if (m_war.title.empty()) return;
        addItem(BatchTagType::ActivityPrompt);
        add(m_panel, board("Prompt_9.png", m_at + offset, {220, 100}));
        auto* title = add(m_panel, text(textFor(m_war.title), m_at + offset + Vec2{0, 20}, 20, titleColour), textZ);
        title->setDimensions({200, 0});
        title->setAlignment(HorizontalAlignment::Center, VerticalAlignment::Center);
        // The label starts empty. It lies 43 below the title, and so 23 below the middle of the
        // board.
        addTagged(m_panel, text("", title->getPosition() + Vec2{0, -43}, 20, timeColour), timeTag, textZ);
    }

    /// Names the holder above the buttons of the building's menu.
    void addHolder() {
        bool hasAlliance = !m_tile.allianceFullName.empty();
        // With an alliance the two lines lie 18.5 to either side of the centre, the player at
        // -33.5 and the alliance at 3.5. A lone name sits at -27.
        Vec2 centre = m_at + Vec2{0, hasAlliance ? -15.f : -27.f}, toLine{0, hasAlliance ? 18.5f : 0};
        auto* holder = add(m_panel, text(m_tile.playerName, centre - toLine, 20, yellow), textZ);
        float width = std::max(100.f, holder->getContentSize().width);
        if (hasAlliance) {
            auto* alliance = add(m_panel, text(m_tile.allianceFullName, centre + toLine, 20, m_isThrone ? plainColour : grey),
                                 textZ);
            width = std::max(width, alliance->getContentSize().width);
        }
        // The board comes last because its width follows the wider line: texts of 120 and 160 give
        // 190. It still lies beneath them, having z 0.
        add(m_panel,
            board(hasAlliance ? "Prompt_9.png" : "chengbao_mingcheng_di2.png", centre, {width + 30, hasAlliance ? 83.f : 36.f}));
    }

    void addNote(const char* key, float height) {
        addPlate(m_panel, text(textFor(key), m_at + Vec2{0, height}, 20, yellow), 100);
    }

    // Members are set in the order of their declaration, so this one has to stand before m_panel,
    // which reads it.
    const bool m_isThrone = m_tile.cityType == WorldCityType::Throne;
    const WarCountdown m_war{m_tile};
    Node* const m_panel = m_isThrone ? m_layers.m_throneTimeNode : m_layers.m_zodiacTimeNode;
};

}  // namespace

void paintWarBuilding(WorldMapView& view, const WorldCityInfo& tile) { WarBuildingPainter(view, tile).paint(); }
