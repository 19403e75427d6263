#pragma once

#include "game/ui/sheets/Sheets.h"
#include "game/world/map/MapPart.h"
#include "game/world/marches/MarchFigure.h"
#include "game/world/marches/Occupations.h"

#include <optional>
#include <unordered_map>

/// The marches on the map: their figures, their lines and their fights.
class MarchSprites : public MapPart {
public:
    explicit MarchSprites(WorldMapView& view);

    /// Moves a march's figure, each frame. True when it had to make one.
    bool updateMarchTarget(MarchInfo& march, double now);
    /// Takes a march off the map, with its line and its flag.
    void removeMarchNode(int marchTag);
    /// Takes all marches off the map. The next frames draw them anew.
    void clearAllMarch();
    /// Ends the battles that are shown, and takes all marches off the map, as the view leaves. They must still be stored.
    void onLeave();

    /// Where a march's figure is; nothing for a march that has none.
    std::optional<engine::Vec2> getMarchPoint(const MarchInfo& march) const;
    /// The uuid of the march that a tap at a place of the screen is meant for; else empty.
    std::string marchTappedAt(engine::Vec2 place) const;
    Occupations& occupations() { return m_occupations; }

private:
    /// What of a march its picture rests on: it is drawn anew when any of this changes.
    struct Journey {
        int startIndex = 0, targetIndex = 0, state = 0;
        double endTime = 0;
        bool operator==(const Journey&) const = default;
    };
    /// The stretch that is walked at one speed.
    struct Leg {
        engine::Vec2 start, end;
        double startTime = 0, endTime = 0;
        engine::Vec2 placeAt(double time) const;
    };
    struct Display {
        std::string uuid;
        engine::Ref<MarchFigure> figure;  // null for a march that is not seen
        engine::Ref<engine::Node> line;
        Journey journey;
        Leg leg;
        int battleTile = 0;  // 0 unless it fights
        double battleEnd = 0;
        int64_t shotAt = 0;  // the second in which towers last took aim at it
    };

    static Journey journeyOf(const MarchInfo& march) {
        return {march.startIndex, march.targetIndex, march.stateType, march.endTime};
    }
    Display* findDisplay(int marchTag);
    void followNews(MarchInfo& march, double now);

    bool walk(MarchInfo& march, double now);
    Display& setOut(MarchInfo& march, double now);
    static Leg legOf(MarchInfo& march, double now, std::optional<engine::Vec2> from);
    Display& addDisplay(const MarchInfo& march);
    void drawLine(Display& display, const MarchInfo& march);
    void keepInMiddle(engine::Vec2 place);

    void startBattle(MarchInfo& march, double now);
    void finishBattleAni(MarchInfo& march);

    void removeMarchDisplay(int marchTag);
    void removeLeftOvers();

    Sheets m_sheets{{"Battle/Battle_soldier.plist", 0}};
    std::unordered_map<int, Display> m_displays;  // by the march's tag
    Occupations m_occupations;
};
