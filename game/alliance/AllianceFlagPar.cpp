/*
 * Builds an alliance's flag from a cloth picture and the particles that belong to it. The
 * picture's file name is also the key into a fixed table, which lists the particles and their
 * places. AllianceFlagPar puts the cloth in first and the effects after it; showAllianceFlag
 * scales such a flag and makes it the sole child of a holder.
 */
#include "game/alliance/AllianceFlagPar.h"

#include "game/base/Lists.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr int pictureTag = 444;  // nothing in the game asks for it

// One particle effect and where it goes. A name may stand several times in a list, once for each
// place: FlagBlood_3 at -20 and at 20 makes two particles, one on either side.
struct Spark {
    const char* name;
    Vec2 place;
};

// clang-format off
const std::map<std::string_view, std::vector<Spark>> sparksOfFlags{
    {"Blood.png", {{"FlagBlood_1", {-18, -7}}, {"FlagBlood_2", {18, -7}}, {"FlagBlood_3", {-20, -9}}, {"FlagBlood_3", {20, -9}}}},
    {"Snow.png", {{"FlagSnow_1"}, {"FlagSnow_2"}, {"FlagSnow_3", {0, 30}}, {"FlagSnow_4"}, {"FlagSnow_5", {0, -50}}}},
    {"Warhammer.png", {{"FlagWarhammer_1"}, {"FlagWarhammer_2"}, {"FlagWarhammer_3"}, {"FlagWarhammer_4"}, {"FlagWarhammer_5"},
                       {"FlagWarhammer_6", {0, -50}}}},
    {"Tree.png", {{"FlagTree_1"}, {"FlagTree_2"}, {"FlagTree_3"}, {"FlagTree_4"}}},
    {"Cure.png", {{"FlagCure_1", {25, 37}}, {"FlagCure_2", {-25, 37}}, {"FlagCure_3"}, {"FlagCure_4"}, {"FlagCure_5", {0, 40}}}},
    {"Death.png", {{"FlagDeath_1"}, {"FlagDeath_2"}, {"FlagDeath_3", {-5, -18}}, {"FlagDeath_4", {12, 2}},
                   {"FlagDeath_4", {-17, 2}}}},
    {"Fire.png", {{"FlagFire_1"}, {"FlagFire_2", {-20, -5}}, {"FlagFire_3", {23, -5}}}},
    {"Ocean.png", {{"FlagOcean_1"}, {"FlagOcean_2", {0, -35}}, {"FlagOcean_3", {0, -35}}}},
    {"Sun.png", {{"FlagSun_1", {0, 30}}, {"FlagSun_2", {0, 16}}, {"FlagSun_3", {0, 16}}, {"FlagSun_4", {0, 16}}}},
    {"Wolf.png", {{"FlagWolf_1", {0, 30}}, {"FlagWolf_2", {6, 18}}}},
    {"Angel.png", {{"FlagAngel_1"}, {"FlagAngel_2"}, {"FlagAngel_3"}, {"FlagAngel_4"}}},
    {"Cattle.png", {{"FlagCattle_1"}, {"FlagCattle_2"}, {"FlagCattle_3"}, {"FlagCattle_4"}, {"FlagCattle_5"}}},
    {"FireWolf.png", {{"FireWolf_1", {-6, 18}}, {"FireWolf_2", {-12, 22}}, {"FireWolf_3", {6, 20}}}},
    {"Grail.png", {{"FlagGrail_1"}, {"FlagGrail_2"}, {"FlagGrail_3"}, {"FlagGrail_4"}}},
    {"Knight.png", {{"FlagDeath_4", {3, 17}}, {"FlagDeath_4", {-6, 21}}, {"FlagKnight_R", {48, -17}},
                    {"FlagKnight_L", {-50, -15}}, {"FlagKnight_1", {0, 18}}, {"FlagKnight_2", {0, -32}},
                    {"FlagKnight_3", {0, 91}}, {"FlagKnight_4", {-3, -40}}, {"FlagKnight_4", {-40, -60}},
                    {"FlagKnight_4", {-20, -54}}, {"FlagKnight_4", {45, -40}}}},
};
// clang-format on

/// A layout that plays the timeline of its own name.
class FlagAniCCB : public CCAniNode {
public:
    // If the layout can't be set, nothing is played and the node stays without a timeline.
    explicit FlagAniCCB(std::string_view name) {
        if (setLayout(name)) getAnimationManager()->play(name);
    }
};

}  // namespace

AllianceFlagPar::AllianceFlagPar(std::string_view picture) {
    auto* cloth = CCLoadSprite::createSprite(picture);
    cloth->setTag(pictureTag);
    addChild(cloth);
    // The node takes the cloth's size as its own, so that callers who measure or scale the flag go
    // by the cloth and not by the particles around it.
    setContentSize(cloth->getContentSize());
    setAnchorPoint({0, 0});

    // The whole name has to match, ending included. A picture that is not in the table is no
    // error: the flag is then the plain cloth.
    auto* sparks = findIn(sparksOfFlags, picture);
    if (!sparks) return;
    // This one flag has a layout animation besides its particles, added before them.
    if (picture == "Cure.png") addChild(make<FlagAniCCB>("cure"));
    // An effect that yields no particle is left out, and the others still appear.
    for (auto& spark : *sparks)
        if (auto* particle = ParticleController::createParticle(spark.name, spark.place)) addChild(particle);
}

void showAllianceFlag(Node* holder, std::string_view picture, float size) {
    auto* flag = AllianceFlagPar::create(picture);
    CCCommonUtils::setSpriteMaxSize(flag, size, true);
    // With its anchor at 0, 0 the flag's origin lands in the middle of the holder: at 50, 30 in
    // one of 100 by 60.
    flag->setPosition(holder->getContentSize().width / 2, holder->getContentSize().height / 2);
    // Clears whatever the holder contains, not just an earlier flag, so a holder should have no
    // other children that must stay. Calling again with another picture replaces the flag.
    holder->removeAllChildren();
    holder->addChild(flag);
}
