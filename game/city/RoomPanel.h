#pragma once

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/widgets/ProgressBar.h"
#include "game/app/CCSafeObject.h"

#include <string>
#include <string_view>

/// A short word from a room to the player. Without a text there is none.
struct RoomNotice {
    std::string text;
    float scale = 1;
    bool shakes = true;  // asks for attention
};

/// What is written on a room: its level, its name while it is selected, how far
/// its work is, and what the player can do there.
class RoomPanel : public engine::Node {
public:
    /// The throne room has a panel of its own.
    static RoomPanel* create(bool ofThrone);
    bool init(bool ofThrone);

    /// A level of 0 or less hides the badge, which is of another colour while the
    /// next level can be built.
    void showLevel(int level, bool canUpgrade);
    void showFree(bool free);
    void showWork(std::string_view what, float remaining, float total);
    void hideWork();
    void showName(std::string_view name);
    void hideName();
    void showNotice(const RoomNotice& notice);

    /// Lays an icon into the collect box, or takes it out.
    void setGoods(engine::Sprite* goods);
    void showGoods(bool show);

private:
    CCSafeObject<engine::Sprite> m_levelBadge;
    CCSafeObject<engine::Label> m_level;
    CCSafeObject<engine::Node> m_freeSign;
    CCSafeObject<engine::Node> m_workBox;
    CCSafeObject<engine::ProgressBar> m_workBar;
    CCSafeObject<engine::Label> m_work, m_countdown;
    CCSafeObject<engine::Node> m_nameBack;
    CCSafeObject<engine::Label> m_name;
    CCSafeObject<engine::Node> m_noticeBox;
    CCSafeObject<engine::Label> m_notice;
    CCSafeObject<engine::Node> m_goodsBox, m_goodsPlace;
};
