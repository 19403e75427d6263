#pragma once

#include "host/java/Class.h"

/// The social networks' SDKs on a device that can't reach them: a log-in begins, tells the player that it has failed, and
/// then tells the game.
class SocialNetworks {
public:
    SocialNetworks();

private:
    java::Class m_facebook{"org/jor/drel/halvend/sns/FBUtil"};
    java::Class m_googlePlus{"com/brask/of/util/MyGooglePlusUtil"};
};
