#pragma once

#include "game/base/News.h"
#include "game/events/News.h"
#include "game/legacy/specials/SpeBuildRole.h"

/// A building over which a button shakes while a reward waits there. The button does what the building does.
class RewardPost : public SpeBuildRole {
protected:
    /// `taken` is the news that the reward was taken.
    RewardPost(SpeBuild& building, std::string_view icon, NewsName taken);
    void showReward(bool waits) { m_button->setVisible(waits); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_button;
    CCSafeObject<engine::Sprite> m_icon;
};

/// Counts down to the next cargo, and hands it out.
class CargoPost : public RewardPost {
public:
    explicit CargoPost(SpeBuild& building);

    void onPlaced() override;
    void onClickThis() override;

private:
    void checkLeftTime();

    CCSafeObject<engine::Node> m_strip;
    CCSafeObject<engine::Label> m_time;
};

/// Where a new player signs in.
class SignInPost : public RewardPost {
public:
    explicit SignInPost(SpeBuild& building) : RewardPost(building, "newrd_icon.png", News::newcomerRewardClaimed) {}
    void onPlaced() override;
    void onClickThis() override;
};
