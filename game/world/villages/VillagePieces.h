#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/base/text/FigureTexts.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/world/villages/Village.h"

// What the screens about villages are made of. They are shown anew in every frame, which costs nothing while nothing changes.

/// What a village's building is called on these screens, and what it is good for.
std::string nameOfVillageBuilding(int type);
std::string purposeOfVillageBuilding(int type);
/// Shows a picture in the holder, unless it is there already. Nothing for a building without a picture.
void keepIcon(engine::Node* holder, const std::string& picture, float size);
void showOutput(engine::Label* label, Village::Output output);

/// Has a tap on a node do something with the village on a tile, if the player still holds it.
void onVillageTap(engine::Object* owner, engine::Node* node, int tile, std::function<void(const Village&)> act);

/// A button that may count down to something, or carry a dot.
class VillageButton : public CCAniNode {
public:
    static VillageButton* createIn(engine::Node* holder);
    VillageButton();

    engine::ControlButton* button() const { return m_button; }
    void show(std::string_view textKey, bool hasDot = false);
    void showCountdown(std::string_view textKey, int seconds);
    /// Makes this the button that leads to the village's buildings.
    void showManagement(const Village& village);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::ControlButton> m_button;
    CCSafeObject<engine::Label> m_title, m_caption, m_time;
    CCSafeObject<engine::Node> m_countdown;
    CCSafeObject<engine::Sprite> m_dot;
};

/// A village's picture, fire, yield, garrison and prosperity.
class VillageSummary : public CCAniNode {
public:
    static VillageSummary* createIn(engine::Node* holder, int tile);
    explicit VillageSummary(int tile);

    /// The mark in the corner. It explains the stock, unless the screen has it do something else.
    engine::Node* infoButton() const { return m_info; }
    void show(const Village& village);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showArtifact(const Village& village);
    void showProsperity(const Village& village);

    bool m_isLow = false;
    CCSafeObject<engine::Node> m_picture, m_fire, m_yieldIcon, m_artifactIcon;
    CCSafeObject<engine::Label> m_fireTime, m_place, m_outputCaption, m_output, m_stockCaption, m_stock, m_artifactOutputCaption,
        m_artifactOutput, m_artifactStockCaption, m_artifactStock, m_garrisonCaption, m_garrison, m_prosperity;
    CCSafeObject<engine::ControlButton> m_info, m_warning, m_prosperityInfo;
    CCSafeObject<engine::ProgressBar> m_bar;
};
