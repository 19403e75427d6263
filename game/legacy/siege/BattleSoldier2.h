#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/streets/StreetSheets.h"

enum class ActionStatus { Stand, Move, Attack, Hurt, Die };

/// The kinds of soldiers that the old city trains and draws up.
namespace SoldierKind {
enum : int { None = 0, Infantry = 1, Cavalry = 2, Archers = 3, Engines = 4 };
}

/// Who the figures of the siege are.
namespace SiegeUnit {
enum : int {
    Infantry = 0,
    DefendingArchers = 1,
    Cavalry = 2,
    Chariot = 3,
    Archers = 4,
    General = 5,
    DefendingGeneral = 6,
    DefendingChariot = 7,
};
}

/// One little soldier of the old scenes, who stands, walks, strikes, shoots and falls. His picture stands in a batch.
///
/// Directions are those of the compass, "N" to "NW".
class BattleSoldier2 : public engine::Node {
public:
    /// What he shoots flies in `arrowNode`, which may be null.
    static BattleSoldier2* create(engine::Node* batch, engine::Node* arrowNode, int type, int level, const std::string& name,
                                  const std::string& direction, bool big) {
        return engine::make<BattleSoldier2>(batch, arrowNode, type, level, name, direction, big);
    }
    BattleSoldier2(engine::Node* batch, engine::Node* arrowNode, int type, int level, const std::string& name,
                   const std::string& direction, bool big);
    ~BattleSoldier2() override;

    static std::string getDirection(engine::Vec2 from, engine::Vec2 to);

    engine::Sprite* getIconSpr() const { return m_sprite; }
    void setSoldierPosition(engine::Vec2 place) { m_sprite->setPosition(place); }
    engine::Vec2 getSoldierPosition() const { return m_sprite->getPosition(); }
    void setSprScale(float scale) { m_sprite->setScale(scale); }
    void changeDirect(const std::string& direction, bool replay);

    /// Plays a soldier's movement. With 0 loops it goes on for ever.
    void playAnimation(ActionStatus status, float wait = 0, std::function<void()> done = {}, unsigned loops = 0);
    void playDie();
    /// Posts `News::soldierStepped` with himself before each point, and `News::soldierStopped` after the last.
    void moveToPosition(std::vector<engine::Vec2> path, float wait = 0, float speed = 0);
    /// Which point of his path he heads for.
    size_t pathIndex() const { return m_pathIndex; }
    /// Fades away; in a time that chance chooses for a negative one.
    void removeFromBatchNode(float seconds);

private:
    std::string frameName(std::string_view action, int index) const;
    std::vector<engine::Ref<engine::SpriteFrame>> framesOfStatus() const;
    void showStanding();
    void delayPlayAnimation();
    void playAttack(float);
    void moveOnePoint();

    Sheets m_sheets{soldierSheet};
    int m_type, m_level;
    std::string m_figure;
    std::string m_sheetDirection;  // the east is the west, mirrored
    ActionStatus m_status = ActionStatus::Stand;
    unsigned m_loops = 0;
    std::function<void()> m_done;
    std::vector<engine::Vec2> m_path;
    size_t m_pathIndex = 0;
    float m_speed = 0;
    CCSafeObject<engine::Sprite> m_sprite = engine::Sprite::create();
    engine::Weak<engine::Node> m_arrowNode;
};
