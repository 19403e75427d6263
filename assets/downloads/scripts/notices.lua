local cards = require("cards")

local topChannel = 99999

-- A notice passes as often as it can in the seconds that it has, and once if it is longer.
-- Returns half the time that it needs, for the game waits twice as long.
function addChatNotice(notice, folder, seconds)
    local function createLine(passes) return createRollingText(notice.msg, 380, 24, passes) end
    local passes = math.max(math.floor(seconds / getRollingTime(createLine(1))), 1)
    local function addLook(tag, belowTop)
        local band = cards.load(folder, "ChatNotice")
        local line = createLine(passes)
        addChild(findNode(band, "line"), line)
        setPosition(band, 0, getWindow().height - belowTop)
        addChild(getChatNoticeContainer(topChannel), band, tag)
        return getRollingTime(line)
    end
    addLook(topChannel - 1, 75) -- over popups, on their title: nothing there is tapped meanwhile
    return addLook(topChannel, 250) / 2
end
