#pragma once

#include "game/world/tiles/BaseTileInfo.h"

#include <map>
#include <vector>

/// The soldiers of marches, which it asks the server for. It closes when all of them are home.
class TroopInformationView : public BaseTileInfo {
public:
    static TroopInformationView* create(const std::vector<std::string>& marches) {
        return engine::makeInitialised<TroopInformationView>(marches);
    }
    TroopInformationView() : BaseTileInfo({}) {}
    bool init(const std::vector<std::string>& marches);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void forgetThoseAtHome();
    void askForDetails();
    void showTroops();

    std::map<std::string, CCSafeObject<engine::Dictionary>> m_details;  // by the marches' uuids; null until they are known
};
