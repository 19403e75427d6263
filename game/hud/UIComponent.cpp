#include "game/hud/UIComponent.h"

#include "game/app/NotBuilt.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

CCSafeObject<UIComponent> shared;

}  // namespace

UIComponent* UIComponent::getInstance() {
    if (!shared) {
        shared = make<UIComponent>();
        GlobalData::shared()->isHudCreated = true;
    }
    return shared;
}

void UIComponent::purgeData() {
    shared = nullptr;
    GlobalData::shared()->isHudCreated = false;
}

void UIComponent::UIMove(bool) { notBuilt("slide the HUD in and out"); }
void UIComponent::updateBuildState(bool) { notBuilt("list the queues in the HUD"); }
void UIComponent::showPopupView(HudTitle) { notBuilt("show a full view's title and bars"); }
void UIComponent::setPopupTitleName(std::string_view) { notBuilt("name a full view"); }
void UIComponent::changeChatChannel(int) { notBuilt("show the newest chat line"); }
void UIComponent::playIconByType(int) { notBuilt("let a resource's icon pulse"); }
void UIComponent::setTestFBFlame() { notBuilt("light the testers' button"); }
