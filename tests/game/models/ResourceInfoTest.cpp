#include "game/base/CCSafeNotificationCenter.h"
#include "game/models/city/ResourceInfo.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class ResourceListener : public Object {
public:
    void onChange(Object*) { ++heard; }
    int heard = 0;
};

TEST(ResourceInfo, TakesOnlyTheAmountsNamedAndTellsEveryone) {
    Ref<ResourceListener> listener = make<ResourceListener>();
    CCSafeNotificationCenter::sharedNotificationCenter()->addObserver(listener.get(), &ResourceListener::onChange,
                                                                      "city_resources_update");

    ResourceInfo resources;
    resources.wood = resources.food = resources.iron = 100;
    auto* data = Dictionary::create();
    data->set("wood", "5000000000");
    data->set("food", "0");
    data->set("iron", "");
    resources.setResourceData(data);
    EXPECT_EQ(resources.wood, 5'000'000'000);
    EXPECT_EQ(resources.food, 0);
    EXPECT_EQ(resources.iron, 100);
    EXPECT_EQ(listener->heard, 1);

    resources.setResourceData(Dictionary::create());
    EXPECT_EQ(listener->heard, 2);
}

}  // namespace
