local cards = require("cards")

local topChannel = 99999

-- Returns half the time that the notice needs, for the game waits twice as long.
function addChatNotice(notice, folder, passes)
    local function addLook(tag, belowTop)
        local band = cards.load(folder, "ChatNotice")
        local line = createRollingText(notice.msg, 380, 24, math.max(passes, 1))
        addChild(findNode(band, "line"), line)
        setPosition(band, 0, getWindow().height - belowTop)
        addChild(getChatNoticeContainer(topChannel), band, tag)
        return getRollingTime(line)
    end
    addLook(topChannel - 1, 150) -- above popups, right below their title
    return addLook(topChannel, 250) / 2
end
