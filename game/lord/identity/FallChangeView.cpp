/*
 * Lists ready-made texts, ticks the one chosen and has the server put it on the city of the given
 * owner. The presets are known by their index alone, which is at once the row in the list, the
 * value of `m_selected` and the offset of the text key. `signCity` sends the words and closes the
 * popup when the server agrees.
 */
#include "game/lord/identity/FallChangeView.h"

#include "game/base/LocalController.h"
#include "game/lord/identity/ChangeAutograghView.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr int presetCount = 8, firstPreset = 193;  // the texts X000193 to X000200

// Preset 0 gives X000193 and preset 7 gives X000200. The three zeros are fixed, so this holds only
// for numbers of three digits.
std::string presetText(int preset) { return textFor(fmt::format("X000{}", firstPreset + preset)); }

class PresetRow : public ListRow {
public:
    PresetRow() { setLayout("FallChangeCell"); }

    void setData(int preset, bool isChosen) {
        m_words->setString(presetText(preset));
        m_imageDuigou->setVisible(isChosen);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Image_duigou", m_imageDuigou);
        layout.members(BY_NAME(m_words));
    }

    CCSafeObject<Sprite> m_imageDuigou;
    CCSafeObject<Label> m_words;
};

}  // namespace

bool FallChangeView::init(const std::string& ownerUid) {
    if (!setLayout("fall_castle.csb")) return false;
    m_ownerUid = ownerUid;
    // Has to follow `setLayout`, which binds `m_presets`.
    m_list = ListView::create(m_presets);
    m_list->onRowTap([this](int preset) { choose(preset); });
    showPresets();
    return true;
}

void FallChangeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_presets));
    layout.handler("Button_guanbi", this, &FallChangeView::onClose);
    layout.handler("Button_queding", this, &FallChangeView::onConfirm);
}

void FallChangeView::showPresets() {
    ListRows rows;
    // Rows are added in the order of the presets, so the index of a tapped row can go straight to
    // `choose`. `m_selected` starts at 0, so the first is ticked and confirming without a tap
    // sends that one.
    for (int preset = 0; preset < presetCount; ++preset) rows.add<PresetRow>(preset, preset == m_selected);
    m_list->show(std::move(rows));
}

void FallChangeView::choose(int preset) {
    playSoundEffect("currency");
    m_selected = preset;
    showPresets();
}

void FallChangeView::onConfirm() { signCity(this, m_ownerUid, presetText(m_selected)); }

void FallChangeView::onClose() {
    playSoundEffect("currency");
    closeSelf();
}
