#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName questsChanged{"questStateUpdate"};               // steps, goals or rewards
constexpr NewsName questGone{"questNumChange"};                     // one less on the list
constexpr NewsName stageChanged{"quest.stage.update"};              // its chest, or a battle won
constexpr NewsName stageRewardsCame{"get.rt.reward.info"};          // what the chest holds
constexpr NewsName questRewardDrops{"msg.play.drop.rd"};            // the quest's heading
constexpr NewsName emperorRoadChanged{"update_emperor_road_info"};  // the tasks along the road
constexpr NewsName dailyQuestsCame{"DAILYQEUST_INIT"};              // a new list
constexpr NewsName dailyPointsChanged{"DAILYQEUST_BOX_INIT"};       // points, and states of chests
constexpr NewsName achievementChanged{"achievementStateChange"};    // reached or claimed
constexpr NewsName achievementShown{"achievementVisibleChange"};    // one more can be seen
constexpr NewsName medalChosen{"MEDALCELL_TOUCH"};                  // the player wears it now
constexpr NewsName silverGained{"msg_fly_text"};                    // the text that flies up
constexpr NewsName guidePointUsed{"guide_index_change"};            // what the player has used
constexpr NewsName guideEnded{"guide_end"};                         // a chain of steps is over
constexpr NewsName firstCartoonBegan{"guide_begin1"};               // the old battlefield plays it
constexpr NewsName secondCartoonBegan{"guide_begin2"};              // the old battlefield plays it
constexpr NewsName guideBattleEnded{"guide_battle_end"};            // the tutorial's siege is over
constexpr NewsName plotEnded{"plot_play_over"};                     // all its lines are said

// Nobody posts these.
constexpr NewsName levelRewardMustWait{"levelUp.reward.delay"};  // something else is in front
constexpr NewsName guidedPopupClosed{"popup_view_close"};        // the arrow points at nothing
constexpr NewsName guideArrowUnwanted{"clearArrow"};             // the arrow goes

// Nobody hears these.
constexpr NewsName questRewardsCame{"questRewardDataBack"};             // what quests will bring
constexpr NewsName questClaimedInDetail{"msg_update_task_collection"};  // from the view of one quest
constexpr NewsName medalsCounted{"ACHIEVEMENT_MEDAL_GET"};              // which the player has earned

}  // namespace News
