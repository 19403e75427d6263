#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName newGoodsCounted{"msg.has.new.good"};               // more or fewer "new" marks
constexpr NewsName effectTimeChanged{"msg.item.status.time.change"};  // the kind of effect
constexpr NewsName speedUpCoversRest{"msg_refreash_tool_data"};       // one item now ends the work
constexpr NewsName bought{"buy.confirm.ok"};                          // the order, or none
constexpr NewsName boughtPlainly{"buy.confirm.ok.without.tween"};     // the dialog closes at once
constexpr NewsName purchaseRefused{"msg.alliance.buy.fail"};          // what was asked is not bought
constexpr NewsName mallOffersCame{"msg.tool.hotget.return"};          // the day's offers
constexpr NewsName fightSkillTapped{"ckf_cell_click"};                // the skill's id
constexpr NewsName materialSought{"setViewByMate"};                   // its id, in the workshop
constexpr NewsName materialSoughtForPiece{"setViewByEquip"};          // material and piece, in the workshop
constexpr NewsName workshopSlotBought{"updateLockCell"};              // one more may wait
constexpr NewsName workshopBegan{"addFunBuildState"};                 // something is being made
constexpr NewsName workshopChanged{"mateTool.create.end"};            // its queue or its shelf
constexpr NewsName workshopLit{"msg_play_build_shadow"};              // the workshop's key, as text
constexpr NewsName workshopUnlit{"msg_stop_build_shadow"};            // the workshop's key, as text

// Nobody posts these.
constexpr NewsName merchantLeft{"msg.tool.merchante.leave"};  // his shop closes

// Nobody hears these.
constexpr NewsName itemUseRefused{"msg.remove.wait"};              // the item is still there
constexpr NewsName itemUseSent{"addWaitInterface"};                // the server's answer is awaited
constexpr NewsName noticeRewardsChanged{"city_gcmreward_update"};  // for opening the phone's notices

}  // namespace News
