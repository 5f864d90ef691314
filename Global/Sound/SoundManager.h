#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Objects/Claims.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/IRadioManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Sound/RadioController.h"

#include <vector>

// Every sound of the game. Sources come from the pool, and each frame sees to a few playbacks in turn.
class SoundManager final : public Component, public ISoundManager, public IRadioManager
{
public:
    using PostResolveDependency = Types<IPreferenceManager, IPoolManager, ILoadSceneManager>;

    void PostResolved() override;
    void Started() override;
    void Frame() override;

    void PlayOneShotUI(std::string_view type) override;
    int Play(std::string_view type, float volumeScale) override;
    int Play(std::string_view type, const Vector3& position, float volumeScale) override;
    int Play(std::string_view type, SceneObject& targetTransform, float volumeScale) override;
    int CrossfadeTo(int playbackId, std::string_view type, float time) override;
    void Stop(int playbackId) override;
    void SetPitch(int playbackId, float pitch) override;
    void SetVolume(int playbackId, float volume) override;
    void SetPause(ISoundPauseChanger& pauseChanger, bool isPaused) override;

    float GetMusicVolume() const override { return curMusicVolume; }
    float GetSoundVolume() const override { return curSoundVolume; }
    float GetRadioVolume() const override { return curRadioVolume; }
    float GetVoicesVolume() const override { return curVoicesVolume; }
    float GetEffectVolume() const override { return curEffectVolume; }
    bool GetEnableSoundStatus() const override { return soundStatus; }
    void SetMusicVolume(float volume) override;
    void SetSoundVolume(float volume) override;
    void SetRadioVolume(float volume) override;
    void SetVoicesVolume(float volume) override;
    void SetEffectVolume(float volume) override;
    void SetEnableSoundsStatus(bool status) override;

    void SetActiveRadio(bool status) override { radioController->SetActiveRadio(status); }
    void SwitchStation(bool nextStation) override { radioController->SwitchStation(nextStation); }
    void FillContentForRadioView(SpriteImage& radioIcon, Text& radioName) const override
    {
        radioController->FillContentForRadioView(radioIcon, radioName);
    }

    void Describe(Fields& fields) override;

private:
    struct Playback
    {
        Ref<AudioSource> source;
        Ref<SceneObject> target; // the source follows it
        double expireTime = 0.0; // unscaled; never for what loops
        float defaultPitch = 1.0f;
        float defaultVolume = 1.0f;
        bool isStopped = false; // goes at its next turn

        bool IsShort() const { return expireTime < INFINITY; }
    };

    struct Crossfade
    {
        int from;
        int to;
        float time; // seconds
        float progress = 0.0f;
    };

    int StartPlayback(std::string_view type, const Vector3& position, float volumeScale, SceneObject* target);
    Playback* Find(int playbackId);
    static bool IsExpired(const Playback& playback);
    void Delete(int playbackId);
    void Release(Playback& playback);
    void UpdatePlaybacks();
    void UpdateCrossfades();
    void UpdateSnapshot();
    void LoadVolumes();
    void ApplyVolume(float& current, float volume, const char* preferenceKey, const char* mixerParameter);
    void OnSceneUnload(const SceneEventParametrs& parametrs);

    AudioMixer* mixer = nullptr;
    Ref<AudioSource> radioSourceTemplate;
    Database<RadioStationInfo>* stations = nullptr;
    Ref<AudioSource> uiSoundEmitter;

    Inject<IPoolManager> poolManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<BinderoContext> context;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IDatabaseManager> databaseManager;

    static inline int playbackIdCounter = 0;               // of the whole run
    std::vector<std::pair<int, Playback>> activePlaybacks; // with their IDs
    std::vector<int> playbackQueue;
    std::vector<Crossfade> crossfadeQueue;
    Claims pauseChangers;
    std::unique_ptr<RadioController> radioController;

    bool isTimeStill = false; // at the last look
    bool soundStatus = true;
    float curMusicVolume = 0.0f;
    float curSoundVolume = 0.0f;
    float curEffectVolume = 0.0f;
    float curVoicesVolume = 0.0f;
    float curRadioVolume = 0.0f;
};
