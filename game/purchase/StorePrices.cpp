/*
 * Turns the store's price list into entries in the device's storage. keepStorePrices keeps each
 * price as text; that of gold_1 also goes through keepCurrency, which splits it into sign and
 * number and derives a rate from what amountOf reads. One flush at the end covers all entries.
 */
#include "game/purchase/StorePrices.h"

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"

using namespace engine;
using namespace CCCommonUtils;

namespace {

constexpr auto symbolKey = "gp_price_symbole", rateKey = "gp_price_exchange_rate", symbolBehindKey = "gp_price_symbole_back";
constexpr auto cheapestProduct = "gold_1";
constexpr double cheapestInDollars = 4.99;
constexpr auto numberSigns = "0123456789,. ";

/// Reads 1,299.00 and 1.299,00 and 1 299 alike. Nothing for what is no number.
std::optional<double> amountOf(std::string number) {
    std::erase(number, ' ');
    if (number.find_first_not_of(numberSigns) != number.npos) return std::nullopt;
    number.erase(0, number.find_first_not_of(",."));  // the end of a sign such as "Rs."
    if (number.empty()) return std::nullopt;

    constexpr size_t group = 3;
    auto first = number.find_first_of(",."), last = number.find_last_of(",.");
    size_t decimals = last == number.npos ? 0 : number.size() - last - 1;
    // Three digits behind the last sign may be thousands or a fraction. 1.299 has one kind of sign
    // and no leading zero, so it becomes 1299; 0.750 stays 0.75, and 1,299.000 is 1299 because its
    // signs differ.
    if (decimals == group && number[first] == number[last] && number.front() != '0') decimals = 0;
    std::erase_if(number, [](char sign) { return sign == ',' || sign == '.'; });
    return double(integerOf(number)) / std::pow(10, decimals);
}

void keepCurrency(std::string price) {
    // numberSigns holds only the plain blank; an unbreakable one within 1 299,00 would end the
    // number there.
    for (auto* unbreakableBlank : {"\u00a0", "\u202f"}) price = replaceString(price, unbreakableBlank, " ");
    bool isSymbolBehind = price.find_first_of(numberSigns) == 0;
    // A price that is all number, or has no digit, gives npos, at which substr would throw; hence
    // the cap at the length.
    auto border = std::min(isSymbolBehind ? price.find_first_not_of(numberSigns) : price.find_first_of(numberSigns),
                           price.size());
    auto front = price.substr(0, border), back = price.substr(border);
    auto amount = amountOf(isSymbolBehind ? front : back);
    if (!amount) return;
    auto& store = deviceStore();
    store.set(symbolKey, isSymbolBehind ? back : front);
    // Local money per dollar: 499 for gold_1 gives a rate of 100.
    store.set(rateKey, *amount / cheapestInDollars);
    store.set(symbolBehindKey, isSymbolBehind);
}

void forgetPrices() {
    constexpr int products = 6;
    auto& store = deviceStore();
    for (int product = 1; product <= products; ++product) store.set(fmt::format("gold_{}", product), "");
    store.set(symbolKey, "");
    store.set(rateKey, 0.0);
}

}  // namespace

void keepStorePrices(std::string_view list) {
    logInfo("JNI: payment callback, payInfo:{}", list);
    if (list.empty()) forgetPrices();
    for (auto& [product, price] : rowsIn<std::string, std::string>(list, ";:", rows::OrMore)) {
        if (product.empty() || price.empty()) continue;
        logDebug("JNI: payment productID:{},price:{}", product, price);
        deviceStore().set(product, price);
        if (product == cheapestProduct) keepCurrency(price);
    }
    deviceStore().flush();
}
