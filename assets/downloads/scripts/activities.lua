local cards = require("cards")

local function load(folder, event, layout)
    return cards.load(folder, "Activity" .. event.id .. layout, "activity_" .. event.id)
end

local function createCard(folder, event, caption, action)
    local card = load(folder, event, "AdLuaCell")
    cards.fill(card, event.name, event.desc, getLang(caption), action, event.id)
    return card
end

function createActivityView(folder, event) return createCard(folder, event, "script_rewards", "showActRwdViewByActId") end
createActivityAdCell = createActivityView
function createActivityRwdView(folder, event) return createCard(folder, event, "confirm", "removeLastPopup") end
function createActivityListCellSprite(folder, event) return load(folder, event, "LuaIcon") end

function getActTips() return getLang("script_exchange_tips") end
function getCollectLabel() return getLang("script_collect") end
function getBuyBtnLabel() return getLang("script_buy") end
function getActRefTip() return getLang("script_refresh_tip") end
