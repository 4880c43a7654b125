#include "social/QLGiftManager.h"

#include "engine/core/Random.h"

namespace Quorlan::Velmora {

const std::array<QLGiftVO, 11>& QLGiftManager::GiftData() {
    static const std::array<QLGiftVO, 11> s_gifts{{{"Dragon_Friend_0_Fragment", 0.05f},
                                                   {"Magic_Coin_1_Root", 0.5f},
                                                   {"Magic_Coin_2_Root", 0.125f},
                                                   {"Magic_Coin_3_Root", 0.05f},
                                                   {"Fruit_Grapes", 0.1f},
                                                   {"Fruit_Raspberry", 0.125f},
                                                   {"Fruit_Banana", 0.05f},
                                                   {"Fruit_Pear", 0},
                                                   {"Fruit_DragonFruit", 0},
                                                   {"Fruit_Pineapple", 0},
                                                   {"Fruit_Watermelon", 0}}};
    return s_gifts;
}

const QLGiftVO& QLGiftManager::GetRandomGift() {
    float sum = 0;
    for (const QLGiftVO& gift : GiftData()) sum += gift.chance;
    const float target = sum * Engine::Random::UnitClosed();
    // A draw at the very end still gives the last gift that can be drawn.
    const QLGiftVO* drawn = nullptr;
    float total = 0;
    for (const QLGiftVO& gift : GiftData()) {
        if (gift.chance > 0) drawn = &gift;
        total += gift.chance;
        if (total > target) break;
    }
    return *drawn;
}

}  // namespace Quorlan::Velmora
