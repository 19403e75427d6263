#pragma once

#include "engine/draw/Sprite.h"
#include "engine/input/Touch.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/city/OldCityPart.h"

class SpeBuild;

/// Offers help in the old city: a bubble types its question, rests, goes, and comes again. A tap opens the help desk.
class HelpCharacter : public OldCityPart {
public:
    explicit HelpCharacter(ImperialScene& scene);
    ~HelpCharacter() override;

    /// Returns whether the tap was its own.
    bool tap(engine::Touch* touch);

    int replyCount = 0;  // of the help desk: the bubble shows a letter instead of its text

private:
    void showBubble(bool shown);
    void onShowHTPAnim(float);
    void onShowHTPAgainAnim(float);
    void onShowHTPAgainLaterAnim(float = 0);

    const std::string m_text;
    int m_typed = 0;        // characters
    float m_textScale = 1;  // of the bubble around the whole text
    CCSafeObject<SpeBuild> m_helpBuild;
    CCSafeObject<engine::Sprite> m_helpHead, m_helpHeadBack, m_mailIcon;
    CCSafeObject<engine::Label> m_helpLabel;
};
