#include "Bindero/Core/Inject.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Police/IPoliceManager.h"

// The stars of a wanted player. They blink while the police don't know where to search.
class PlayerPoliceAggroDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPoliceManager>;

    void PostResolved() override
    {
        SetAggroCount(0);
        policeManager->AddListener<PoliceStarsChangeEvent>(this, &PlayerPoliceAggroDisplay::OnStars);
        policeManager->AddListener<PolicePlayerInSearchRadiusEvent>(this, &PlayerPoliceAggroDisplay::OnSearchRadius);
    }
    void Describe(Fields& fields) override { fields("policeAggroObjects", policeAggroObjects); }

    // Again and again, since a star that was hidden, be it behind a menu, has forgotten it.
    void Frame() override
    {
        for (const PoliceAggroContainer& star : policeAggroObjects)
            if (star.policeAggroAnimator && star.policeAggroIcon->IsActive())
                star.policeAggroAnimator->SetBool(blinkAnimationStateHash, !isInSearchRadius);
    }

private:
    struct PoliceAggroContainer
    {
        Ref<SceneObject> policeAggroIcon;
        Ref<Animator> policeAggroAnimator; // may be none

        void Describe(Fields& fields)
        {
            fields("policeAggroIcon", policeAggroIcon)("policeAggroAnimator", policeAggroAnimator);
        }
    };

    void OnStars(const PoliceEventParametrs& parametrs) { SetAggroCount(parametrs.currentStars); }

    void SetAggroCount(int count)
    {
        for (size_t i = 0; i < policeAggroObjects.size(); ++i)
            policeAggroObjects[i].policeAggroIcon->SetActive(static_cast<int>(i) < count);
    }

    void OnSearchRadius(const PoliceEventParametrs& parametrs) { isInSearchRadius = parametrs.playerInSearchRadius; }

    std::vector<PoliceAggroContainer> policeAggroObjects;
    Inject<IPoliceManager> policeManager;
    const int blinkAnimationStateHash = AnimatorHash("Blink");
    bool isInSearchRadius = false; // until the police tell
};
static const ComponentClass<PlayerPoliceAggroDisplay> componentClass{"PlayerPoliceAggroDisplay"};
