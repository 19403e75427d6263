local cards = require("cards")

local function readPack(text)
    local fields = {}
    for field in (text .. ","):gmatch("(.-),") do fields[#fields + 1] = field end
    return {id = fields[1], gold = fields[3], dollar = fields[4], goods = fields[7], name = fields[10], layout = fields[19],
            equipment = fields[20]}
end

-- What "3;50000|200370;5" holds, a line each: ids of one digit are resources. What the game doesn't know yet is left out.
local function describe(list)
    local lines = ""
    for id, count in list:gmatch("(%d+);(%d+)") do
        local isResource = #id == 1
        local name = isResource and getResourceNameByType(id) or getNameById(id)
        if name ~= "" then lines = lines .. getCMDLang(count) .. (isResource and " " or " × ") .. name .. "\n" end
    end
    return lines
end

local function addCard(container, card, pack)
    addChild(container, card)
    setText(findNode(card, "contents"), describe(pack.equipment) .. describe(pack.goods))
    showTimeLeft(findNode(card, "time"), pack.id)
    local gold = getLang1("script_gold", getCMDLang(pack.gold))
    return cards.fill(card, getLang(pack.name), gold, getDollarString(pack.dollar, pack.id), "callPayment", pack.id)
end

-- Returns where the price stands.
function createGoldExchangeAdvCell1(folder, text)
    local pack = readPack(text)
    local card = cards.load(folder, "GoldExchangeAdv" .. pack.layout .. "LuaCell", pack.layout .. "adv")
    local price = getBox(addCard(getAdvCellContainer(), card, pack))
    return price.x, price.y, price.width, price.height
end
createGoldExchangeAdvCell = createGoldExchangeAdvCell1

function updateGoldExchangeAdvCell(text)
    local pack = readPack(text)
    setButtonTitle(findNode(getAdvCell(), "button"), getDollarString(pack.dollar, pack.id))
end

function createGoldExchangeIcon(folder, text)
    local layout = readPack(text).layout
    addChild(getIconContainer(), cards.load(folder, "GoldExchange" .. layout .. "LuaIcon", layout .. "icon"))
end

function showGoldExchangeView(folder, text)
    local pack = readPack(text)
    local card = cards.load(folder, "GoldExchange" .. pack.layout .. "LuaView", pack.layout)
    local window, box = getWindow(), getBox(card)
    setPosition(card, (window.width - box.width) / 2, (window.height - box.height) / 2)
    addCard(getSaleViewContainer(), card, pack)
end
