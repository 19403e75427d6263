// Nothing in the game calls these: items for a move of the city, a new name and materials.

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseToolView.h"
#include "game/net/Waiting.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/CityMoves.h"

using namespace engine;

namespace {

class CityMoveView : public UseToolView {
    std::vector<int> items() const override {
        // The free item is offered only to a player who has one, and then first. The other stays
        // last in both cases, so the title, which is taken from the last item, doesn't change.
        if (toolOf(ItemId::FreeMove).getCNT() > 0) return {ItemId::FreeMove, ItemId::Move};
        return {ItemId::Move};
    }
    void pay(int itemId) override {
        playSoundEffect("diamonds");
        // The move wants the uuid of the item and not its id, hence the lookup. The target comes
        // from "point" among the parameters.
        CityMoves::afterCityMove({.point = m_params->integer("point"), .goodsId = toolOf(itemId).uuid});
        goBack();
    }
};

class RenameView : public UseToolView {
    std::vector<int> items() const override { return {ItemId::Rename}; }
    void pay(int itemId) override {
        playSoundEffect("diamonds");
        // Leaving is handed over as a callback, so the view stays open until useItemChnageName
        // calls it. It names this view, since another may lie on top by then.
        auto* leave = Callback::create(this, [this](Object*) { leaveView(this); });
        tools().useItemChnageName(itemId, m_params->text("nickName"), leave);
    }
};

// Stays open after a use, so the player can go on with the next box.
class MaterialBoxView : public UseToolView {
    std::vector<int> items() const override { return {ItemId::MaterialBox}; }
    void pay(int itemId) override {
        Waiting waiting;
        tools().useTool(itemId);
    }
    // A purchase is followed by the plain use of the item, in place of the base purpose that would
    // go through pay.
    ItemPurpose purposeOf(int itemId) override { return plainUse(itemId); }
};

}  // namespace

// The second step of the lookup in create, which passes a null from here on to its caller.
UseToolView::Maker UseToolView::makerOfOtherKind(std::string_view kind) {
    static const std::map<std::string_view, Maker> makers{{"city.move", createAs<CityMoveView>},
                                                          {"change.nickName", createAs<RenameView>},
                                                          {"use.mate.box", createAs<MaterialBoxView>}};
    auto* found = findIn(makers, kind);
    return found ? *found : nullptr;
}
