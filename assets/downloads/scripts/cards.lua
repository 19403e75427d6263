-- Layouts that come with a download.
local cards = {}

function cards.load(folder, layout, sheet)
    return loadLayout(folder .. "/ccbi/" .. layout .. ".ccbi", sheet and folder .. "/resources/" .. sheet .. ".plist")
end

-- Fills a card, whose button calls the function of a name with one text. Returns the button.
function cards.fill(card, title, text, caption, action, argument)
    local button = findNode(card, "button")
    setText(findNode(card, "title"), title)
    setText(findNode(card, "text"), text)
    setButtonTitle(button, caption)
    onTap(button, action, argument)
    return button
end

return cards
