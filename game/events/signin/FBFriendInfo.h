#pragma once

#include "engine/base/Object.h"

#include <string>

/// A friend of the player on the social network.
class FBFriendInfo : public engine::Object {
public:
    static FBFriendInfo* create() { return engine::make<FBFriendInfo>(); }

    std::string id;  // on the network
    std::string name;
    std::string picture;
    bool selected = false;  // is to be invited
};
