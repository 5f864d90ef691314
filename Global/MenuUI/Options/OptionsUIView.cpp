#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Dropdown.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/TabGroup.h"
#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MenuUI/Options/IOptionsUIView.h"
#include "Global/MenuUI/Options/LayoutChoice.h"
#include "Global/MenuUI/Options/VehicleControllTabInfo.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

// The player's settings. Each is handed on at once to the service that it belongs to, or saved; those of a mission hold
// as soon as play goes on.
class OptionsUIView final : public BaseView, public IOptionsUIView
{
public:
    void Open() override;
    void Close() override;
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void Frame() override;

    void SetGraphicQuality();
    void SetLanguage(int index);
    void SetAutoUseConsumablesEnabled(float value)
    {
        preferenceManager->SaveValue("AutoUseConsumables", value >= 1.0f);
    }
    void SetBatterySaverEnabled(float value) { qualityManager->SetBatterySaverMode(value >= 1.0f); }
    void ToggleUseAutoAim(float value) { preferenceManager->SaveValue("UseAimAssist", value >= 1.0f); }
    void SetCameraSensitivity(float value) { preferenceManager->SaveValue("CameraSensitivity", value); }

    void EnableSound(float value);
    void SetSoundVolumeValue(float value) { soundManager->SetSoundVolume(value); }
    void SetMusicVolumeValue(float value) { soundManager->SetMusicVolume(value); }
    void SetRadioVolumeValue(float value) { soundManager->SetRadioVolume(value); }
    void SetVoicesVolumeValue(float value) { soundManager->SetVoicesVolume(value); }
    void SetEffectsVolumeValue(float value) { soundManager->SetEffectVolume(value); }

    void IncreaseSliderValue(Slider* slider) { slider->SetValue(slider->Value() + slider->Max() * SliderChangeValue); }
    void DecreaseSliderValue(Slider* slider) { slider->SetValue(slider->Value() - slider->Max() * SliderChangeValue); }

    void CarTabClicked() { ShowVehicleTab(ControllTabType::Car); }
    void TankTabClicked() { ShowVehicleTab(ControllTabType::Tank); }
    void SetControlPanel(int step);
    void SetTankControlPanel(int step);

    void Describe(Fields& fields) override;

private:
    static constexpr float SliderChangeValue = 0.1f;         // of the slider's maximum
    static constexpr float DelayApplyQualitySettings = 0.3f; // seconds in which the banner can be seen

    void FillQualities(int chosen);
    void ShowLanguages();
    void ShowSound();
    void RepaintSoundControls(bool isOn);
    void ShowControls();
    void ShowVehicleTab(ControllTabType type);
    void OnQualityChanged(const QualityChangeEventParametrs&) { applySettingsWaitBanner->SetActive(false); }

    // Set by designers
    Ref<TabGroup> tabs;
    Ref<Dropdown> graphicQualityDropdown;
    Ref<Dropdown> languageDropdown;
    Ref<Slider> autoUseConsumables; // these four are switches
    Ref<Slider> batterySaverSlider;
    Ref<Slider> aimAssistSlider;
    Ref<Slider> soundSwitch;
    Ref<SceneObject> applySettingsWaitBanner;
    Ref<Slider> soundVolume;
    Ref<Slider> musicVolume;
    Ref<Slider> radioVolume;
    Ref<Slider> voicesVolume;
    Ref<Slider> effectsVolume;
    std::vector<Ref<Selectable>> selectables;      // usable only while sound is on
    std::vector<Ref<SceneObject>> spitesFoeEnable; // seen only then
    Ref<Slider> cameraSensitivity;
    std::vector<VehicleControllTabInfo> vehicleControllTabs;
    LayoutChoice vehicleControls; // in the order of UIVehicleControlType
    LayoutChoice tankControls;    // steered from the camera, or from the tank

    Inject<ILocalizationManager> localizationManager;
    Inject<IQualityManager> qualityManager;
    Inject<ISoundManager> soundManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IVehicleGlobalControlManager> vehicleGlobalControlManager;

    bool isShowing = false;        // what is set now is no wish of the player
    float qualityCountdown = 0.0f; // until the chosen quality is applied
};
static const ComponentClass<OptionsUIView> componentClass{"OptionsUIView", Singleton};

void OptionsUIView::Describe(Fields& fields)
{
    fields("tabs", tabs)("graphicQualityDropdown", graphicQualityDropdown)("languageDropdown", languageDropdown);
    fields("autoUseConsumables", autoUseConsumables)("batterySaverSlider", batterySaverSlider);
    fields("aimAssistSlider", aimAssistSlider)("soundSwitch", soundSwitch);
    fields("applySettingsWaitBanner", applySettingsWaitBanner);
    fields("soundVolume", soundVolume)("musicVolume", musicVolume)("radioVolume", radioVolume);
    fields("voicesVolume", voicesVolume)("effectsVolume", effectsVolume)("selectables", selectables);
    fields("spitesFoeEnable", spitesFoeEnable);
    fields("cameraSensitivity", cameraSensitivity)("vehicleControllTabs", vehicleControllTabs);
    fields("vehicleControls", vehicleControls)("tankControls", tankControls);
    fields.Operation("SetGraphicQuality", &OptionsUIView::SetGraphicQuality);
    fields.Operation("SetLanguage", &OptionsUIView::SetLanguage);
    fields.Operation("SetAutoUseConsumablesEnabled", &OptionsUIView::SetAutoUseConsumablesEnabled);
    fields.Operation("SetBatterySaverEnabled", &OptionsUIView::SetBatterySaverEnabled);
    fields.Operation("ToggleUseAutoAim", &OptionsUIView::ToggleUseAutoAim);
    fields.Operation("SetCameraSensitivity", &OptionsUIView::SetCameraSensitivity);
    fields.Operation("EnableSound", &OptionsUIView::EnableSound);
    fields.Operation("SetSoundVolumeValue", &OptionsUIView::SetSoundVolumeValue);
    fields.Operation("SetMusicVolumeValue", &OptionsUIView::SetMusicVolumeValue);
    fields.Operation("SetRadioVolumeValue", &OptionsUIView::SetRadioVolumeValue);
    fields.Operation("SetVoicesVolumeValue", &OptionsUIView::SetVoicesVolumeValue);
    fields.Operation("SetEffectsVolumeValue", &OptionsUIView::SetEffectsVolumeValue);
    fields.Operation("IncreaseSliderValue", &OptionsUIView::IncreaseSliderValue);
    fields.Operation("DecreaseSliderValue", &OptionsUIView::DecreaseSliderValue);
    fields.Operation("CarTabClicked", &OptionsUIView::CarTabClicked);
    fields.Operation("TankTabClicked", &OptionsUIView::TankTabClicked);
    fields.Operation("SetControlPanel", &OptionsUIView::SetControlPanel);
    fields.Operation("SetTankControlPanel", &OptionsUIView::SetTankControlPanel);
}

void OptionsUIView::Open()
{
    BaseView::Open();
    isShowing = true;
    applySettingsWaitBanner->SetActive(false);
    qualityCountdown = 0.0f;
    FillQualities(qualityManager->GetCurrentConfigIndex());
    ShowLanguages();
    autoUseConsumables->SetValue(preferenceManager->LoadValue("AutoUseConsumables", true) ? 1.0f : 0.0f);
    batterySaverSlider->SetValue(preferenceManager->LoadValue("BatterSaverOnKey", false) ? 1.0f : 0.0f);
    ShowControls();
    ShowSound();
    tabs->Choose(0);
    isShowing = false;
    qualityManager->RemoveListener<QualityChangeEvent>(this, &OptionsUIView::OnQualityChanged);
    qualityManager->AddListener<QualityChangeEvent>(this, &OptionsUIView::OnQualityChanged);
}

void OptionsUIView::Close()
{
    BaseView::Close();
    qualityManager->RemoveListener<QualityChangeEvent>(this, &OptionsUIView::OnQualityChanged);
    if (qualityCountdown > 0.0f)
        qualityManager->SetConfig(graphicQualityDropdown->Value());
    qualityCountdown = 0.0f;
}

// Quality and language

void OptionsUIView::FillQualities(int chosen)
{
    std::vector<std::string> names;
    for (const std::string& key : qualityManager->GetAvailableConfigsName())
        names.push_back(localizationManager->Translate(key));
    graphicQualityDropdown->ClearOptions();
    graphicQualityDropdown->AddOptions(names);
    graphicQualityDropdown->SetValue(chosen);
}

void OptionsUIView::SetGraphicQuality()
{
    if (isShowing)
        return;
    applySettingsWaitBanner->SetActive(true);
    qualityCountdown = DelayApplyQualitySettings;
}

void OptionsUIView::Frame()
{
    if (qualityCountdown <= 0.0f)
        return;
    qualityCountdown -= Time::UnscaledDelta();
    if (qualityCountdown > 0.0f)
        return;
    qualityManager->SetConfig(graphicQualityDropdown->Value());
    applySettingsWaitBanner->SetActive(false); // also when nothing changed
}

void OptionsUIView::ShowLanguages()
{
    const std::vector<LanguageType> available = localizationManager->GetAvaibleLanguages();
    std::vector<std::string> names;
    for (const LanguageType language : available)
        names.push_back(localizationManager->GetLanguageName(language));
    languageDropdown->ClearOptions();
    languageDropdown->AddOptions(names);
    const auto current = std::ranges::find(available, localizationManager->GetCurrentLanguageType());
    languageDropdown->SetValue(static_cast<int>(current - available.begin()));
}

void OptionsUIView::SetLanguage(int index)
{
    if (isShowing)
        return;
    localizationManager->ChangeLanguage(localizationManager->GetAvaibleLanguages().at(index));
    isShowing = true;
    FillQualities(graphicQualityDropdown->Value()); // which may not be applied yet
    isShowing = false;
}

// Sound

void OptionsUIView::ShowSound()
{
    soundVolume->SetValue(soundManager->GetSoundVolume());
    musicVolume->SetValue(soundManager->GetMusicVolume());
    radioVolume->SetValue(soundManager->GetRadioVolume());
    voicesVolume->SetValue(soundManager->GetVoicesVolume());
    effectsVolume->SetValue(soundManager->GetEffectVolume());
    const bool isOn = soundManager->GetEnableSoundStatus();
    soundSwitch->SetValue(isOn ? 1.0f : 0.0f);
    RepaintSoundControls(isOn);
}

void OptionsUIView::RepaintSoundControls(bool isOn)
{
    for (const Ref<Selectable>& selectable : selectables)
        selectable->SetInteractable(isOn);
    for (const Ref<SceneObject>& sprite : spitesFoeEnable)
        sprite->SetActive(isOn);
}

void OptionsUIView::EnableSound(float value)
{
    if (isShowing)
        return;
    soundManager->SetEnableSoundsStatus(value >= 1.0f);
    RepaintSoundControls(value >= 1.0f);
}

// Controls

void OptionsUIView::ShowControls()
{
    aimAssistSlider->SetValue(preferenceManager->LoadValue("UseAimAssist", true) ? 1.0f : 0.0f);
    cameraSensitivity->SetValue(preferenceManager->LoadValue("CameraSensitivity", 1.0f));
    vehicleControls.Show(static_cast<int>(vehicleGlobalControlManager->GetCurrentControlType()));
    tankControls.Show(preferenceManager->LoadValue("IsTankInputsAboutCameraKey", true) ? 0 : 1);
}

void OptionsUIView::ShowVehicleTab(ControllTabType type)
{
    for (const VehicleControllTabInfo& tab : vehicleControllTabs)
        tab.SetTabEnabled(tab.controllTabType == type);
}

void OptionsUIView::SetControlPanel(int step)
{
    vehicleControls.Show(vehicleControls.current + step);
    vehicleGlobalControlManager->SetVehicleControlType(static_cast<UIVehicleControlType>(vehicleControls.current));
}

void OptionsUIView::SetTankControlPanel(int step)
{
    tankControls.Show(tankControls.current + step);
    preferenceManager->SaveValue("IsTankInputsAboutCameraKey", tankControls.current == 0);
}
