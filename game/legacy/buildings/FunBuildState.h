#pragma once

#include "game/legacy/buildings/BuildingBubble.h"

/// The bubble over a building of the old city. It also tells what is being made there, and asks for and gives help.
class FunBuildState : public BuildingBubble {
public:
    /// Null when the building has nothing to tell.
    static FunBuildState* create(int buildKey) {
        auto* bubble = engine::make<FunBuildState>(buildKey);
        return bubble->init() ? bubble : nullptr;
    }
    explicit FunBuildState(int buildKey) : BuildingBubble(BuildingGround::ofCity(), buildKey) {}
    bool init();

    /// Whether allies wait for the player's help.
    static bool hasHelpCalls();
    /// How many soldiers or traps a bubble last showed being made in a type of building.
    static int lastTrained(int buildingType);
    static void openWorkshop(int buildKey);

    void onShowRecState() override;
    void onCheckAllianceHelp() override;

private:
    void onEnterFrame() override;
    void onTimeOver() override;
    void onRecBtnClick() override;
    void onHelpBtnClick() override;

    void showProducer();
    void showProduct(const QueueInfo& queue);
    void offerHelp(std::string_view icon);
    void collectMaterials();
    void onGetResAction(engine::Touch& touch);
};
