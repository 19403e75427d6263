#pragma once

#include "engine/draw/Sprite.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "game/castle/WorkshopRecipes.h"

#include <string>
#include <string_view>
#include <vector>

/// What the castle looks like from a level on.
struct _CASTLE_EXP_STRUCT {
    std::string picture;
    int level = 0;
};

/// A bonus for the whole city that runs for a while.
struct _ZEM_CITY_BUFF_INFO {
    int id = 0;
    int type = 0;
    int totalTime = 0;  // seconds
    int count = 0;      // owned
    float remainingTime = 0;
};

/// What "table/common.json" says of the city. Nothing in the game asks for it.
struct CitySettingsTable {
    int idleTime = 0, idleShowTime = 0, idleShowDelta = 0;
    int initBuildPoint = 0;
    int dialogDisappearTime = 0;
    float initCameraPosX = 0, initCameraPosY = 0, initCameraScale = 0;
};

/// The parameters of the castle city: its tables, and the pictures and workers of its rooms.
class CrazyParam : public engine::Object, public WorkshopRecipes {
public:
    static CrazyParam* getInstance();

    // Rooms
    /// The picture of a building's room, or of the empty room for what is no building.
    std::string getPicNameByType(int buildingType) const;
    /// The picture that stands for a building in lists and popups: its room, and for the castle itself the throne room.
    std::string roomPictureOf(int buildingType) const;
    /// The picture of a building in the open city, in the player's style.
    static std::string housePictureOf(int buildingType);
    /// The level of the player's first building of a type; 0 when there is none.
    int getRoomLevelByType(int buildingType) const;
    /// The figure that works in a room. It has yet to be given something to do. Null when its files are missing.
    engine::SkeletonAnimation* creatNewSpine(int buildingType) const;

    // Bonuses for the city (CrazyParamBonuses.cpp)
    void updateCityBuff(float seconds);

    // For developers: `CrazyHttp` makes the replies up, and they are only logged
    static void rsp_login(std::string_view reply);
    static void rsp_common(std::string_view reply);

    // Nothing in the game calls these.
    void getCastleExpByLevel(std::vector<_CASTLE_EXP_STRUCT>& pictures) const;
    engine::Sprite* getSpriteByType(int buildingType) const;
    static void sprAddGray(engine::Sprite* sprite);
    static void sprRemoveGray(engine::Sprite* sprite);
    /// What is left of the first bonus, in seconds, if it is of that type.
    int getCurBuffTimeByType(int type) const;
    /// How long the longest running bonus of a type lasts altogether.
    int getTotalBuffTimeByType(int type) const;
    int getBuffCntByType(int type) const;
    void getBuffInoByType(int type, std::vector<_ZEM_CITY_BUFF_INFO*>& buffs);
    void buyBuff(const _ZEM_CITY_BUFF_INFO& buff, int count);
    void useBuff(const _ZEM_CITY_BUFF_INFO& buff);
    static void req_login();
    static void req_spentWood(int count);
    static void req_spentFood(int count);
    static void req_spentCoin(int count);

    CitySettingsTable settings;
    std::vector<_ZEM_CITY_BUFF_INFO> cityBuffs;

private:
    CrazyParam();
};
