#include "Global/Sound/RadioController.h"

#include "Common/Pool/IPoolManager.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Maths/Random.h"
#include "Engine/Time/Time.h"

RadioController::RadioController(IPoolManager& pool, BinderoContext& context, const AudioSource* sourceTemplate,
                                 const Database<RadioStationInfo>* stations)
    : context(context), stations(stations)
{
    if (!stations || !sourceTemplate)
        return;
    storage.resize(stations->GetEntities().size());
    radioSource = &pool.GetFromPool(*sourceTemplate, Vector3::Zero, Quaternion::Identity);
}

const std::vector<AudioClip*>& RadioController::Tracks() const
{
    return stations->GetEntities()[currentStation]->audioClips;
}

bool RadioController::TryToSetNewRadioStation(int index)
{
    if (StationCount() == 0)
        return false;
    currentStation = (index + StationCount()) % StationCount();
    return !Tracks().empty();
}

void RadioController::SetNewTrack(bool isRandom)
{
    const int count = static_cast<int>(Tracks().size());
    int index = storage[currentStation].lastTrackNumber;
    if (isRandom)
    {
        // Never the one that just played.
        index = Random::Range(0, count);
        if (index == currentTrack)
            index = (index + 1) % count;
    }
    currentTrack = index;
    radioSource->SetClip(Tracks()[index]);
}

void RadioController::TurnTrack(bool inRandomPlace, float timeOffset)
{
    SetNewTrack(inRandomPlace);
    const float start = inRandomPlace ? Random::Range(0.0f, radioSource->Clip()->Length())
                                      : storage[currentStation].trackProgress + timeOffset;
    radioSource->Play();
    radioSource->SetPosition(start);
    currentState = RadioState::Play;
}

void RadioController::SetActiveRadio(bool status)
{
    if (!radioSource)
        return;
    if (isFirstActivation)
    {
        isFirstActivation = false;
        auto& canvasManager = context.GetBean<ICanvasManager>();
        canvasManager.AddListener<PauseActivateEvent>(this, &RadioController::OnPauseActivate,
                                                      EventContextType::Global);
        canvasManager.AddListener<PauseDeactivateEvent>(this, &RadioController::OnPauseDeactivate,
                                                        EventContextType::Global);
    }

    radioSource->Stop();
    if (!status)
        currentState = RadioState::Disabled;
    else if (TryToSetNewRadioStation(Random::Range(0, StationCount())))
        TurnTrack(true, 0.0f);
    else
        currentState = RadioState::Stop;
}

void RadioController::SwitchStation(bool nextStation)
{
    if (currentState == RadioState::Disabled || StationCount() == 0)
        return;
    storage[currentStation] = {currentTrack, radioSource->Position(), Time::Now()};

    if (!TryToSetNewRadioStation(currentStation + (nextStation ? 1 : -1)))
    {
        radioSource->Stop();
        currentState = RadioState::Stop;
        return;
    }
    const TrackTimer& timer = storage[currentStation];
    const float away = static_cast<float>(Time::Now() - timer.lastListeningTime);
    const bool isTrackOver = away >= Tracks()[timer.lastTrackNumber]->Length() - timer.trackProgress;
    TurnTrack(isTrackOver, away);
}

void RadioController::FillContentForRadioView(SpriteImage& radioIcon, Text& radioName) const
{
    if (StationCount() == 0)
        return;
    const RadioStationInfo& station = *stations->GetEntities()[currentStation];
    radioIcon.SetSprite(station.logoSprite);
    radioName.SetText(station.stationName);
}

void RadioController::UpdateRadio()
{
    if (currentState != RadioState::Play || !radioSource || radioSource->IsPlaying())
        return;
    SetNewTrack(true);
    radioSource->Play();
}

void RadioController::OnPauseActivate(const PauseEventParametrs&)
{
    if (currentState != RadioState::Play)
        return;
    radioSource->Pause();
    currentState = RadioState::Pause;
}

void RadioController::OnPauseDeactivate(const PauseEventParametrs&)
{
    if (currentState != RadioState::Pause)
        return;
    radioSource->Resume();
    currentState = RadioState::Play;
}
