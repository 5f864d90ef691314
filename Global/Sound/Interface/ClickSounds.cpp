#include "Bindero/Core/GlobalContext.h"
#include "Common/Database/ContentNames.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Slider.h"
#include "Global/Sound/ISoundManager.h"

namespace
{
// The sounds of buttons, controls and sliders. Layouts put them on the elements.
class ButtonClickSound final : public Component
{
public:
    using RequiredComponents = Types<Button>;

    void Describe(Fields& fields) override { fields("sound", sound, ContentNames::Sound); }
    void Started() override { Object().Get<Button>()->onClick.Add({this, &ButtonClickSound::Play}); }

private:
    void Play()
    {
        if (GlobalContext::HasStarted()) // the first screens come before it
            GlobalContext::Instance().GetBean<ISoundManager>().PlayOneShotUI(sound);
    }

    std::string sound;
};
const ComponentClass<ButtonClickSound> buttonClass{"ButtonClickSound"};

class PointerDownSound final : public Component, public IPointerDownHandler
{
public:
    void Describe(Fields& fields) override { fields("sound", sound, ContentNames::Sound); }
    void PointerDown(Pointer&) override { GlobalContext::Instance().GetBean<ISoundManager>().PlayOneShotUI(sound); }

private:
    std::string sound;
};
const ComponentClass<PointerDownSound> pointerClass{"PointerDownSound"};

class OnSliderValueChangeSound final : public Component
{
public:
    using RequiredComponents = Types<Slider>;

    void Describe(Fields& fields) override { fields("sound", sound, ContentNames::Sound); }
    void SwitchedOn() override { Object().Get<Slider>()->onChanged.Add({this, &OnSliderValueChangeSound::Play}); }
    void SwitchedOff() override { Object().Get<Slider>()->onChanged.Remove({this, &OnSliderValueChangeSound::Play}); }

private:
    void Play(float) { GlobalContext::Instance().GetBean<ISoundManager>().Play(sound, 1.0f); }

    std::string sound;
};
const ComponentClass<OnSliderValueChangeSound> sliderClass{"OnSliderValueChangeSound"};
}
