#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName belongingsChanged{"update_head_tips"};                // pieces, materials, skills or gifts
constexpr NewsName newMaterialCame{"showEquipTips"};                     // a material has its "new" mark
constexpr NewsName forgedByOthersCame{"EquipSiteViewSetScroll"};         // what other lords have made
constexpr NewsName forgingBegan{"equip.create.end"};                     // the smith has the order
constexpr NewsName wardrobeChanged{"equip.close.view"};                  // pieces worn, forged or refused
constexpr NewsName piecesGone{"equip.bag.show.des"};                     // sold or taken apart
constexpr NewsName wornPowerChanged{"equip.power.effect.show"};          // by how much, for the wardrobe
constexpr NewsName wornPowerChangedInBag{"equip.power.effect.showe"};    // by how much, for the bag
constexpr NewsName materialsCombined{"msg.mate.crt.end"};                // a better material is made
constexpr NewsName materialMakingAnswered{"msg_room_make_item_update"};  // it began, or can't

// Nobody hears these.
constexpr NewsName piecePutOn{"equip.puton.msg"};       // the piece's uuid
constexpr NewsName pieceTakenOff{"equip.takeoff.msg"};  // the piece's uuid

}  // namespace News
