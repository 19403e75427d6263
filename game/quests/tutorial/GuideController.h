#pragma once

#include "engine/base/Object.h"

#include <string>
#include <string_view>
#include <vector>

class UserUpgradeView;

/// Leads a new player through the tutorial.
class GuideController : public engine::Object {
public:
    static GuideController* share();

    bool isInTutorial() const;
    void start();
    /// Begins a step at once.
    void setGuide(const std::string& stepId);
    /// Begins a step as soon as no popup is open.
    void willGuide(const std::string& stepId);
    /// The castle's second upgrade has begun: the player learns to speed it up.
    void guideUpRoomMain();
    /// The bag has opened: the player may learn to use his first box.
    void guideFirstbox();
    /// The campaign has opened: the player may learn to fight its first stage.
    void guideCarbon();
    /// The academy has opened: the player may learn to research.
    void guideResearch();
    /// The hospital has opened: the player may learn to heal.
    void guideHospital();
    /// The alliance's home has opened: the player may be shown around.
    void guideFirstInAllianceView();
    /// The step that the player is at; empty outside the tutorial.
    std::string getCurGuideID() const;
    /// The same as the server is told of it.
    std::string getCurGuideStep() const;
    /// Whether the tiles are known to which the tutorial leads on the world map.
    bool hasTargetTiles() const { return !targetTiles.empty(); }
    /// Each frame on the world map: teaches to read the first battle report, when it is due.
    void guideBattleMail();
    /// A building has changed: the tutorial may have waited for it.
    void buildingUpdate(int key);
    /// Forgets how far the player has come.
    void clearGuideData();
    /// Keeps the news of a new level until the tutorial lets it be shown.
    void addLevelUpPop(UserUpgradeView* view);
    void removeLevelUpPop();
    /// The trees of skills have opened: the player may learn to spend his points.
    void guideGeneralSkill();
    /// The profile has opened: the player may learn to wear a weapon.
    void guideArm();

    std::string lastStep;          // the latest that the server has heard of
    std::vector<int> targetTiles;  // on the world map, the latest last
    bool isReady = true;           // false while a step has scrolled the world map to its target: no tiles are fetched then
};

/// Lets the tutorial know where the player has got to, such as "UI_mail": a step may wait for it.
void tellGuide(std::string_view place);
