/*
 * Lets the player pick between the city and his villages in a list, and posts the pick when he
 * confirms it. Row order carries meaning: row 0 is the city, and row n is the village at index n -
 * 1 of Village::all(). After each accepted tap the whole list is built anew from m_choice, so no
 * tick is ever moved by hand.
 */
#include "game/world/villages/VillageMoveView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Castles.h"
#include "game/common/texts/Names.h"
#include "game/models/city/BuildingInfo.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/News.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/Village.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// The list is filled up to this many rows. The city and two villages make three, so three empty
// rows follow; with more than five villages the list simply grows.
constexpr size_t slotCount = 6;

class ChoiceCell : public ListRow {
public:
    ChoiceCell() { setLayout("Village_move_choice.csb"); }

    void setData(const std::string& picture, const std::string& name, const std::string& place, bool isChosen) {
        // An empty name marks a filler row, whose picture is dimmed.
        showIcon(m_picture, picture, 112)->setOpacity(name.empty() ? 70 : 255);
        m_name->setString(name);
        m_place->setString(place);
        m_tick->setVisible(isChosen);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Sprite_3", m_picture);
        layout.member("Text_2", m_name);
        layout.members(BY_NAME(m_place));
        layout.member("icon_duigou_6", m_tick);
    }

    CCSafeObject<Node> m_picture;
    CCSafeObject<Label> m_name, m_place;
    CCSafeObject<Sprite> m_tick;
};

}  // namespace

bool VillageMoveView::init() {
    if (!setLayout("Village_move.csb")) return false;
    closeOnTapOutside(m_panel);
    m_grid = ListView::create(m_gridPlace);
    m_grid->onRowTap([this](int slot) { choose(slot); });
    updateNewVillageInfo();
    return true;
}

void VillageMoveView::bindLayout(LayoutBinder& layout) {
    layout.member("dikuang_world_tanchu_1", m_panel);
    layout.member("ScrollView_1", m_gridPlace);
    layout.handler("closeSelf", this, &VillageMoveView::closeSelf);
    layout.handler("okCallBack", this, &VillageMoveView::okCallBack);
}

void VillageMoveView::updateNewVillageInfo() {
    ListRows cells;
    cells.add<ChoiceCell>(CCCommonUtils::getCityIconByLevel(city().getMainCityLv()), textFor(Text::myCity),
                          placeText(world().getOwnCityIndex()), m_choice == 0);
    for (auto& village : Village::all())
        cells.add<ChoiceCell>(CCCommonUtils::getVillageIconByLevel(village.record().level), textFor(village.record().name),
                              placeText(village.tile()), m_choice == village.number());
    while (cells.size() < slotCount) cells.add<ChoiceCell>("cunzhuang_jianying.png", "", "", false);
    m_grid->show(std::move(cells));
}

void VillageMoveView::choose(int slot) {
    auto villages = Village::all();
    // Filler rows can be tapped too. With two villages, slots 0 to 2 pass and slot 3 returns here,
    // before the sound and before the index below would run past the end.
    if (slot > std::ssize(villages)) return;
    playSoundEffect("currency");
    // Keeps the village's own number and not the slot, because the ticks and the news both go by
    // that number.
    m_choice = slot == 0 ? 0 : villages[size_t(slot) - 1].number();
    updateNewVillageInfo();
}

void VillageMoveView::okCallBack() {
    playSoundEffect("currency");
    closeSelf();
    post(News::movingPlaceChosen, boxed(m_choice));
}
