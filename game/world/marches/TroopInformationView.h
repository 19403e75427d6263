#pragma once

#include "game/world/tiles/BaseTileInfo.h"

class NetResult;

/// The soldiers of a march, which it asks the server for. It closes when they are home.
class TroopInformationView : public BaseTileInfo {
public:
    static TroopInformationView* create(const std::string& marchUuid) {
        return engine::makeInitialised<TroopInformationView>(marchUuid);
    }
    TroopInformationView() : BaseTileInfo({}) {}
    bool init(const std::string& marchUuid);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void closeWhenGone();
    void sendRequest();
    void onRequestCallback(NetResult* result);

    std::string m_marchUuid;
};
