#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

struct RoomNotice;

/// What is written on a room: its level, its name while it is selected, how far its work is, and what the player can do there.
class RoomPanel : public engine::Node {
public:
    /// The throne room is wider than all others.
    static RoomPanel* create(bool ofThroneRoom);
    bool init(bool ofThroneRoom);

    /// Shows the level in a badge, which is of another colour while the next one can be built. 0 or less hides it.
    void showLevel(int level, bool canUpgrade);
    /// Marks a place where something can be built.
    void showFreePlace(bool free);
    void showWork(std::string_view what, float remaining, float total);
    void hideWork();
    void showName(std::string_view name);
    void hideName();
    void showNotice(const RoomNotice& notice);
    bool isNoticeAt(engine::Vec2 onScreen) const;

    /// Lays what can be collected into its box, or takes it out again.
    void setGoods(engine::Sprite* goods);
    void showGoods(bool visible);

private:
    void keepNameInSight();

    CCSafeObject<engine::Node> m_levelBox;
    CCSafeObject<engine::Sprite> m_levelBadge;
    CCSafeObject<engine::Label> m_level;
    CCSafeObject<engine::Node> m_freePlace;
    CCSafeObject<engine::Node> m_workBox;
    CCSafeObject<engine::ProgressBar> m_workBar;
    CCSafeObject<engine::Label> m_work, m_countdown;
    CCSafeObject<engine::Node> m_nameBack;
    CCSafeObject<engine::Label> m_name;
    engine::Vec2 m_namePlace;  // as the layout has it
    CCSafeObject<engine::Node> m_noticeBox, m_noticeBubble;
    CCSafeObject<engine::Label> m_notice;
    CCSafeObject<engine::Node> m_goodsBox, m_goodsPlace;
    CCSafeObject<engine::Sprite> m_goods;
    int m_shownSeconds = -1;
    bool m_showsUpgrade = false;
};
