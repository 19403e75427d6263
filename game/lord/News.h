#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName vipChanged{"vip.refresh"};                 // points, level or days
constexpr NewsName levelRose{"PlayerLevelup"};                // rewards and a greeting are due
constexpr NewsName levelGiftTaken{"update_leve_view"};        // the next gift shows
constexpr NewsName lordRenamed{"msg_change_player_NAME"};     // the player has another name
constexpr NewsName renamingAnswered{"changeNameBack"};        // whether the name is free
constexpr NewsName portraitChanged{"msg_change_player_pic"};  // the player looks different
constexpr NewsName pictureTapped{"on_pic_click"};             // which picture or flag
constexpr NewsName photoReceived{"MSG_UPLOADIMAGE_BACK"};     // the server has the photo
constexpr NewsName cardTextTranslated{"superManDes"};         // the translation of a lord's words
constexpr NewsName skillSaved{"saveSkillSuccess"};            // the skill's id
constexpr NewsName skillNotSaved{"saveSkillFAIL"};            // the skill's id
constexpr NewsName skillsChanged{"generalSkillUpdate"};       // levels or points
constexpr NewsName skillChosen{"generalUnlockSkillUpdate"};   // or mastered: the skill's id
constexpr NewsName skillsReset{"Skill_Reset_Effect"};         // their points fly back

// Nobody hears these.
constexpr NewsName energyChanged{"city_energy_update"};      // true when it was bought
constexpr NewsName photoDialogLeft{"change.pic.remove"};     // the player has looked enough
constexpr NewsName cardTextCame{"msg_change_superman_tip"};  // what a lord says of himself
constexpr NewsName talentChanged{"talentStatusChange"};      // the talent's id
constexpr NewsName generalsCounted{"generalNumChange"};      // one has come or gone
constexpr NewsName abilityChosen{"generalAbilityChoose"};    // a general has learned it
constexpr NewsName abilitiesReset{"generalAbilityReset"};    // they can be chosen anew

}  // namespace News
