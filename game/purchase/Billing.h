#pragma once

/// The app's Java classes that speak to the stores.
namespace Billing {

inline constexpr auto googlePlay = "com/example/android/trivialdrivesample/pay/GooglePayUtil";
inline constexpr auto payment = "org/jor/Qo/Payment";
inline constexpr auto channelStore = "org/vantor/ext/CppCallJava";

/// The key under which the pack that is being bought is remembered.
inline constexpr auto rememberedPack = "catch_item_id";

}  // namespace Billing
