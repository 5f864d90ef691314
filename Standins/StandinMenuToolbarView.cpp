/*
 * Starts the menu music when the toolbar is opened and stops it when it is closed. Both ways of
 * opening end in the plain Open(), which keeps the ID of the sound for Close().
 */
#include "Common/PanelManager/BaseView.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/Sound/ISoundManager.h"

// The music of the menu.
class StandinMenuToolbarView final : public BaseView, public IMenuToolbarView
{
public:
    void Open() override
    {
        // A second Open() would otherwise start the music again and overwrite musicID, and Close()
        // could then stop only the later of the two.
        if (IsActive())
            return;
        BaseView::Open();
        musicID = soundManager->Play("Music/MenuMusic", 1.0f);
    }
    void Open(ToolbarType) override { Open(); }
    void Close() override
    {
        BaseView::Close();
        soundManager->Stop(musicID);
    }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Toolbar; }
    void SetGoToMenuButtonStatus(bool) override {}
    void ChangeOpenMoneyIAPButton(bool) override {}
    void ChangeOpenGemsIAPButton(bool) override {}
    void SetSocialLoginButtonStatus(bool) override {}
    void SetQuestManager(IQuestManager&) override {}

private:
    Inject<ISoundManager> soundManager;

    int musicID = 0;
};
static const ComponentClass<StandinMenuToolbarView> componentClass{"MenuToolbarView"};
