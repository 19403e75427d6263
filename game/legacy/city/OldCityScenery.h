#pragma once

#include "engine/draw/Sprite.h"
#include "engine/input/Touch.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/city/OldCityPart.h"

class HelpCharacter;
class Person;

/// The old city's decoration and small life: forest, people, fountain, fireworks, the dragon's shadow.
class OldCityScenery : public OldCityPart {
public:
    explicit OldCityScenery(ImperialScene& scene);
    ~OldCityScenery() override;

    void populate();
    void dismissPeople();
    void onDragonFly();

    /// Answers a tap on the help character or the fountain, and says whether it was one.
    bool tapHelp(engine::Touch* touch);
    bool tapFountain(engine::Touch* touch);

    // Nothing in the game calls these.
    void playWatchGlow();

private:
    void onMakeDragon();
    void initBgTree();
    void addActivitySoldiers();
    void addWalkers();
    void addFlowers();
    void addAnniversaryIcon();
    void playFountain();
    void showFirework(engine::Dictionary& use);
    void startShowFirework(float);

    CCSafeObject<engine::Sprite> m_dragonSprite = engine::Sprite::create();
    CCSafeObject<engine::Sprite> m_anniversaryIcon;
    CCSafeObject<HelpCharacter> m_help;
    std::vector<CCSafeObject<Person>> m_people;
    bool m_colourfulFireworks = false;
};
