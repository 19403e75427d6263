#pragma once

#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/TapPause.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/ui/viewport/VqViewport.h"

#include <array>

class Animal;
class FunBuildBtnsView;
class SpeBuildBtnsView;
class TalkNoticeCell;

/// Decides what in the old city takes a tap, and keeps the two rings of actions and the people's bubbles.
class OldCityTouches : public OldCityPart, public ITouchDelegate {
public:
    explicit OldCityTouches(ImperialScene& scene);
    ~OldCityTouches() override;

    void onResetLastBuildId() { m_lastClickIndex = none; }
    void onShowBtnsView(engine::Vec2 point, int key);
    /// Hides the ring when it shows that building already.
    void onShowSpeBtnsView(engine::Vec2 point, int id);
    FunBuildBtnsView& ring() const { return *m_btnsView; }

    using ITouchDelegate::onSingleTouchBegin;
    using ITouchDelegate::onSingleTouchEnd;
    void onSingleTouchBegin(engine::Touch* touch) override;
    void onSingleTouchEnd(engine::Touch* touch) override;

private:
    static constexpr int none = -1;

    bool isCovered() const;
    Animal* animalUnder(engine::Touch* touch) const;
    TalkNoticeCell* bubbleUnder(engine::Touch* touch) const;
    void tapPlace(int place, engine::Touch* touch);
    void tapBesideBuildings(engine::Touch* touch);

    CCSafeObject<FunBuildBtnsView> m_btnsView;
    CCSafeObject<SpeBuildBtnsView> m_speBtnsView;
    std::vector<CCSafeObject<TalkNoticeCell>> m_talkCells;
    CCSafeObject<TapPause> m_pause = engine::make<TapPause>();
    int m_lastClickIndex = none;  // a second tap on this place deselects it

    // What the finger came down on
    int m_touchIndex = none;
    CCSafeObject<Animal> m_touchedAnimal;
    bool m_talkTouched = false;
};
