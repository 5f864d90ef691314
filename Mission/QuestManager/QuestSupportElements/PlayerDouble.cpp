#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/ShopPreviewManager/ShopMannequin.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"

#include <algorithm>

namespace
{
// Takes the player's place in a film: dresses the figure as he is.
class PlayerDouble final : public Component
{
public:
    void SwitchedOn() override
    {
        SceneContext& context = SceneContext::Instance();
        auto& figure = *Object().Get<ShopMannequin>();
        figure.Init(context.GetBean<IPoolManager>(), context.GetBean<IDatabaseManager>(),
                    context.GetBean<IPreferenceManager>());
        std::vector<const ClothesInfo*> clothes;
        context.GetBean<ISlotsManager>().GetAllEquippedClothes(clothes);
        std::erase_if(clothes,
                      [](const ClothesInfo* worn) { return std::ranges::any_of(worn->occupiedSlots, IsOnBack); });
        figure.SetClothes(clothes);
    }

private:
    // It would stick out below what he lies on.
    static bool IsOnBack(ClothesSlot slot)
    {
        return slot == ClothesSlot::BackPack || slot == ClothesSlot::SkateBoardChest;
    }
};
const ComponentClass<PlayerDouble> playerDoubleClass{"PlayerDouble"};
}
