#include "Global/Sound/SoundManager.h"

#include "Engine/Time/Time.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Sound/SoundInfo.h"

static const ComponentClass<SoundManager> componentClass{"SoundManager", Singleton};

namespace
{
constexpr ptrdiff_t MaxShortSounds = 80; // at a time; what goes on until it is stopped doesn't count
constexpr size_t MaxSoundHandlesPerUpdate = 20;
constexpr size_t MaxCrossfadeHandlesPerUpdate = 20;
constexpr float MinDecibelLevel = -80.0f;
constexpr float SnapshotTransitionTime = 0.1f;

constexpr const char* MasterVolumeKey = "masterVol";

float ToDecibels(float volume)
{
    return NearlyEqual(volume, 0.0f) ? MinDecibelLevel : 20.0f * std::log10(volume);
}
}

void SoundManager::Describe(Fields& fields)
{
    fields("mixer", mixer)("radioSourceTemplate", radioSourceTemplate)("stations", stations);
    fields("uiSoundEmitter", uiSoundEmitter);
}

void SoundManager::PostResolved()
{
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &SoundManager::OnSceneUnload, EventContextType::Global);
    radioController = std::make_unique<RadioController>(*poolManager, *context, radioSourceTemplate.Get(), stations);
    LoadVolumes();
}

void SoundManager::Started()
{
    LoadVolumes();
}

// Playing

void SoundManager::PlayOneShotUI(std::string_view type)
{
    if (const SoundInfo* info = databaseManager->FindInfo<SoundInfo>(type); info && uiSoundEmitter)
        uiSoundEmitter->PlayOneShot(info->GetRandomClip());
}

int SoundManager::Play(std::string_view type, float volumeScale)
{
    return Play(type, Vector3::Zero, volumeScale);
}

int SoundManager::Play(std::string_view type, const Vector3& position, float volumeScale)
{
    return StartPlayback(type, position, volumeScale, nullptr);
}

int SoundManager::Play(std::string_view type, SceneObject& targetTransform, float volumeScale)
{
    return StartPlayback(type, targetTransform.Position(), volumeScale, &targetTransform);
}

int SoundManager::StartPlayback(std::string_view type, const Vector3& position, float volumeScale, SceneObject* target)
{
    const SoundInfo* found = databaseManager->FindInfo<SoundInfo>(type);
    if (!found)
        return -1;
    const SoundInfo& info = *found;
    const AudioSource& sourceTemplate = info.GetSourceTemplate();
    const bool isLooping = sourceTemplate.IsLooping();
    const auto isShort = [](const auto& playback) { return playback.second.IsShort(); };
    if (!isLooping &&
        (!sourceTemplate.Reaches(position) || std::ranges::count_if(activePlaybacks, isShort) >= MaxShortSounds))
        return -1;
    const int id = ++playbackIdCounter;
    AudioClip& clip = info.GetRandomClip();
    AudioSource& source = poolManager->GetFromPool(sourceTemplate, position, Quaternion::Identity);

    Playback playback{&source, target, 0.0, source.Pitch(), source.Volume()};
    source.SetClip(&clip);
    source.SetPitch(source.Pitch() * info.GetRandomPitch());
    source.SetVolume(Clamp01(volumeScale) * source.Volume());
    source.Play();
    if (isLooping && target)
        source.SetPosition(SoundInfo::GetRandomStart(clip));
    playback.expireTime = isLooping ? INFINITY : Time::UnscaledNow() + clip.Length() / source.Pitch();
    activePlaybacks.emplace_back(id, playback);
    playbackQueue.push_back(id);
    return id;
}

int SoundManager::CrossfadeTo(int playbackId, std::string_view type, float time)
{
    if (!databaseManager->FindInfo<SoundInfo>(type) || !Find(playbackId))
        return -1;
    const int id = StartPlayback(type, Vector3::Zero, 0.0f, nullptr);
    crossfadeQueue.push_back({playbackId, id, time});
    return id;
}

SoundManager::Playback* SoundManager::Find(int playbackId)
{
    const auto found = std::ranges::find(activePlaybacks, playbackId, &std::pair<int, Playback>::first);
    return found == activePlaybacks.end() ? nullptr : &found->second;
}

void SoundManager::Stop(int playbackId)
{
    if (Playback* playback = Find(playbackId))
        playback->isStopped = true;
}

void SoundManager::SetPitch(int playbackId, float pitch)
{
    if (Playback* playback = Find(playbackId); playback && playback->source)
        playback->source->SetPitch(pitch);
}

void SoundManager::SetVolume(int playbackId, float volume)
{
    if (Playback* playback = Find(playbackId); playback && playback->source)
        playback->source->SetVolume(volume);
}

// Each frame

void SoundManager::Frame()
{
    if (isTimeStill != (Time::Scale() == 0.0f))
        UpdateSnapshot();
    UpdatePlaybacks();
    radioController->UpdateRadio();
    UpdateCrossfades();
}

bool SoundManager::IsExpired(const Playback& playback)
{
    return !playback.source || Time::UnscaledNow() >= playback.expireTime;
}

void SoundManager::Release(Playback& playback)
{
    AudioSource* source = playback.source.Get();
    if (!source)
        return;
    source->Stop();
    source->SetPitch(playback.defaultPitch);
    source->SetVolume(playback.defaultVolume);
    source->SetClip(nullptr);
    poolManager->ReturnToPool(source);
}

void SoundManager::Delete(int playbackId)
{
    const auto found = std::ranges::find(activePlaybacks, playbackId, &std::pair<int, Playback>::first);
    if (found == activePlaybacks.end())
        return;
    Release(found->second);
    *found = std::move(activePlaybacks.back());
    activePlaybacks.pop_back();
}

// The first ones have their turn; those that stay go to the end.
template <class Item, class Turn>
static void TakeTurns(std::vector<Item>& queue, size_t most, Turn stays)
{
    const size_t count = std::min(queue.size(), most);
    for (size_t i = 0; i < count; ++i)
        if (Item item = queue[i]; stays(item))
            queue.push_back(item);
    queue.erase(queue.begin(), queue.begin() + count);
}

void SoundManager::UpdatePlaybacks()
{
    TakeTurns(playbackQueue, MaxSoundHandlesPerUpdate,
              [this](int id)
              {
                  Playback* playback = Find(id);
                  if (!playback)
                      return false;
                  if (playback->isStopped || IsExpired(*playback))
                  {
                      Delete(id);
                      return false;
                  }
                  // A cry stays behind when the body that it came from goes to the pool.
                  if (playback->target && playback->IsShort() && !playback->target->IsActiveInHierarchy())
                      playback->target = nullptr;
                  if (playback->target)
                      playback->source->Object().SetPosition(playback->target->Position());
                  return true;
              });
}

void SoundManager::UpdateCrossfades()
{
    TakeTurns(crossfadeQueue, MaxCrossfadeHandlesPerUpdate,
              [this](Crossfade& crossfade)
              {
                  crossfade.progress =
                      crossfade.time > 0.0f ? crossfade.progress + Time::UnscaledDelta() / crossfade.time : 1.0f;
                  if (crossfade.progress >= 1.0f)
                  {
                      Delete(crossfade.from);
                      SetVolume(crossfade.to, 1.0f);
                      return false;
                  }
                  SetVolume(crossfade.from, 1.0f - crossfade.progress);
                  SetVolume(crossfade.to, crossfade.progress);
                  return true;
              });
}

void SoundManager::OnSceneUnload(const SceneEventParametrs& parametrs)
{
    UpdateSnapshot();
    if (parametrs.sceneContainer->sceneType != SceneType::Mission)
        return;
    for (auto& [id, playback] : activePlaybacks)
        Release(playback);
    activePlaybacks.clear();
    radioController->SetActiveRadio(false);
}

// Volumes

void SoundManager::SetPause(ISoundPauseChanger& pauseChanger, bool isPaused)
{
    if (isPaused)
        pauseChangers.Add(pauseChanger);
    else
        pauseChangers.Remove(pauseChanger);
    UpdateSnapshot();
}

void SoundManager::UpdateSnapshot()
{
    isTimeStill = Time::Scale() == 0.0f;
    if (!mixer)
        return;
    if (const auto* snapshot = mixer->FindSnapshot(pauseChangers.AreNone() && !isTimeStill ? "Main" : "Pause"))
        mixer->TransitionTo(*snapshot, SnapshotTransitionTime);
}

void SoundManager::LoadVolumes()
{
    SetEnableSoundsStatus(preferenceManager->LoadValue("MasterVolume", true));
    SetMusicVolume(preferenceManager->LoadValue("MusicVolume", 0.25f));
    SetSoundVolume(preferenceManager->LoadValue("SoundVolume", 0.5f));
    SetEffectVolume(preferenceManager->LoadValue("EffectVolume", 0.25f));
    SetVoicesVolume(preferenceManager->LoadValue("VoicesVolume", 0.25f));
    SetRadioVolume(preferenceManager->LoadValue("RadioVolume", 0.125f));
}

void SoundManager::ApplyVolume(float& current, float volume, const char* preferenceKey, const char* mixerParameter)
{
    current = volume;
    if (mixer)
        mixer->SetParameter(mixerParameter, ToDecibels(volume));
    preferenceManager->SaveValue(preferenceKey, volume);
}

void SoundManager::SetMusicVolume(float volume)
{
    ApplyVolume(curMusicVolume, volume, "MusicVolume", "musicVol");
}

void SoundManager::SetSoundVolume(float volume)
{
    ApplyVolume(curSoundVolume, volume, "SoundVolume", "soundVol");
}

void SoundManager::SetEffectVolume(float volume)
{
    ApplyVolume(curEffectVolume, volume, "EffectVolume", "effectVol");
}

void SoundManager::SetVoicesVolume(float volume)
{
    ApplyVolume(curVoicesVolume, volume, "VoicesVolume", "voicesVol");
}

void SoundManager::SetRadioVolume(float volume)
{
    ApplyVolume(curRadioVolume, volume, "RadioVolume", "radioVol");
}

void SoundManager::SetEnableSoundsStatus(bool status)
{
    soundStatus = status;
    if (mixer)
        mixer->SetParameter(MasterVolumeKey, ToDecibels(status ? 1.0f : 0.0f));
    preferenceManager->SaveValue("MasterVolume", status);
}
