#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/MenuUIToolbar/ISocialLoginManager.h"
#include "Global/Storage/Reward.h"

#include <vector>

// What the player gets for logging in with an account of a social network.
struct SocialLoginRewardContainer
{
    int rewardExp = 0;
    std::vector<Reward> rewards;

    void Describe(Fields& fields) { fields("rewardExp", rewardExp)("rewards", rewards); }
};

// There is no such login for now: it only hides its button.
class SocialLoginManager final : public Component, public ISocialLoginManager, public IPostResolved
{
public:
    void PostResolved() override { menuToolbarView->SetSocialLoginButtonStatus(false); }
    void LogIn() override {}
    void Describe(Fields& fields) override { fields("rewardContainer", rewardContainer); }

private:
    SocialLoginRewardContainer rewardContainer; // set by designers

    Inject<IMenuToolbarView> menuToolbarView;
};
static const ComponentClass<SocialLoginManager> componentClass{"SocialLoginManager", Singleton};
