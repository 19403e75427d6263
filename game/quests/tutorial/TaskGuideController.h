#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <string>

/// Takes the player to where a quest is done, and points a hand at what he has to tap there. The view that opens next looks at
/// `target`, puts the hand on its button, and may then set `target` back to nothing.
class TaskGuideController : public engine::Object {
public:
    enum Kind : int {
        nothing = -1,
        Construction = 0,
        Upgrade = 1,
        Training = 2,
        Strengthening = 3,
        Monster = 4,
        Goblin = 5,
        Giant = 6,
        Relic = 7,
        Village = 8,
        Campaign = 9,
        Alchemy = 10,
        Crafting = 11,
        Research = 12,
        Taxes = 13,
        Silver = 14,
        Artifact = 15,
        Forging = 16,
        Collecting = 17,
        Bag = 18,
        Alliance = 19,
        Fishing = 20,
        DailyGift = 21,
        Scouting = 22,
        Healing = 23,
    };

    static TaskGuideController* share();
    ~TaskGuideController() override;

    /// Leads the player to where a quest or a daily task is done: its "go", "gotype" and "goTaskGuide".
    void goToQuestTarget(int value, int goType, const std::string& name);
    /// Shows the player where a building is upgraded.
    void goToUpgrade(int buildingType);
    /// Notes what the hand is to point at, by the name or the numbers that tables give it.
    void getTypeByEnum(const std::string& name);
    /// Puts the hand on a node for ten seconds, while there is something to point at.
    void addForTaskGuide(engine::Node* node);
    void removeTaskGuide();
    /// Shows a place for the hand, with the hand on it, or hides it.
    void pointAt(engine::Node* place, bool isWanted);
    /// Ends the guidance when the player has tapped what the quest was after.
    void reached();

    int target = nothing;     // what the hand points at
    int guideLevel = 0;       // the level that the quest asks for
    int targetItemId = 0;     // the soldiers to train
    int targetBuildType = 0;  // a part of a village, or what is made or researched in a building
    int targetValue = 0;      // what it is about, such as a type of building
    bool touched = false;     // the node under the hand, since that came there

private:
    Kind kindOf(int first, int second);
    Kind kindOfBuilding(int type, int detail);
    void goToBuilding();
    /// Opens the room, once the city is there.
    void waitForMainSceneGo(float = 0);
    void goToWorld();
    void makeHand();
    void hideFlyArrow(float);

    CCSafeObject<engine::Node> m_handNode;
};
