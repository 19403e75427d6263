local function escape(text)
    return (text:gsub("%W", function(letter) return string.format("%%%02X", letter:byte()) end))
end

local function unescape(text)
    return (text:gsub("%%(%x%x)", function(digits) return string.char(tonumber(digits, 16)) end))
end

-- Returns the user agent, the address, the fields and the method.
function getTranslateLink(folder, message, language, retry)
    return "Tavrel", getWebService() .. "translate", "target=" .. escape(language) .. "&text=" .. escape(message), "post"
end

-- Returns the translation, the language of the original, and the original.
function praseTranslateMsg(folder, answer)
    local fields = {}
    for key, value in answer:gmatch("(%w+)=([^&]*)") do fields[key] = unescape(value) end
    return fields.translation, fields.source, fields.text
end
