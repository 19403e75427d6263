#include "game/research/ScienceCommands.h"

#include "game/base/CCSafeNotificationCenter.h"
#include "game/models/GlobalData.h"

using namespace engine;

void ScienceDataInitCommand_2::handleSuccess(Dictionary* params) {
    auto* entries = params->as<Array>("science");
    if (!entries) return;
    auto& research = GlobalData::shared()->scienceInfo;
    research.initSelf();
    research.initScienceState(entries);
    research.serverLoaded = true;  // also when there is none yet
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg.science.showdata.refresh");
}
