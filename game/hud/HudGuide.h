#pragma once

#include "game/hud/HudNodes.h"

/// Where the tutorial and the quests point at on the HUD.
class HudGuide : public engine::Object {
public:
    /// What a quest's hand can point at.
    enum Button : int { Store = 1, Alliance = 4, Village = 5, Search = 6, Home = 7 };

    explicit HudGuide(const HudNodes& nodes) : m_nodes(nodes) {}

    engine::Node* getNodeByIndex(std::string_view name) const;
    void onMoveAndPlay(int button);
    void hideFlyArrow();
    void showShakeGuideLayer();
    void removeShakeGuide();

private:
    engine::Node* firstMarchButton() const;

    const HudNodes& m_nodes;
};
