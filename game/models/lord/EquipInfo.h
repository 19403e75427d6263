#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// A piece of equipment that the player owns.
class EquipInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    std::string uid;
    std::string itemId;
    int count = 0;
    std::string general;  // who wears it; empty for nobody
    int type = 0;
    int star = 0;
    int64_t priceBuy = 0;   // "price_buy"
    int64_t priceSell = 0;  // "price_sell"
    std::string effect1;
    int value1 = 0;
    std::string attr1, attr2, attr3, attr4;
    int attrLevel1 = 0, attrLevel2 = 0, attrLevel3 = 0, attrLevel4 = 0;
};

/// A kind of equipment: its place on the lord, its price, its materials and what each level of it gives.
class EquipmentInfo : public engine::Object {
public:
    static constexpr int bodySites = 6, sites = 8;  // places: those of the body come first
    static constexpr int longSite = 6;              // the place whose equipment grows by a property of its own

    EquipmentInfo() = default;
    explicit EquipmentInfo(const engine::Dictionary* item);

    /// Weaves a grown property into the levels: the odd ones stay the kind's own.
    void setLongProperty(const std::string& property);
    /// Whether the lord can wear it. Other equipment only serves for forging.
    bool isWearable() const { return show != "no"; }
    /// Adds what it gives when it is worn to sums by effect.
    void addEffectsTo(std::map<int, float>& sums) const;

    // Nothing in the game calls these.
    void SetInfoFromServer(const engine::Dictionary*) {}

    int id = 0;
    int level = 0;
    int site = 0;
    int color = 0;
    int sonEquipment = 0;     // "son_equipment": the level of the piece that it is forged from
    std::string name;         // text key
    std::string description;  // text key
    std::string icon;
    std::string cost;
    int64_t time = 0;
    int breakDown = 0;  // "break_down"
    int breakUp = 0;    // "break_up"
    std::string show;
    int64_t power = 0;
    std::string para1Text;  // "para1", as it stands
    std::string num1Text;   // "num1"
    std::string show1Text;  // "show1"
    std::string particleStr;
    std::map<int, std::string> showByLevel;         // "show1", "show2" …
    std::map<int, float> numByLevel;                // "num1", "num2" …
    std::map<int, std::vector<float>> paraByLevel;  // "para1", "para2" …
    std::vector<std::string> materials;             // "material1" to "material4", those that are set
    std::map<int, int> materialCounts;              // material id to how many are needed
    bool canForge = false;                          // whether the player has what it takes, when last asked
};
