#pragma once

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/Database.h"
#include "Engine/Sound/AudioSource.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Sound/RadioStationInfo.h"

class IPoolManager;
class SpriteImage;
class Text;

// The radio of cars. Each station plays on while the player listens to another one.
class RadioController
{
public:
    // Without stations it stays silent.
    RadioController(IPoolManager& pool, BinderoContext& context, const AudioSource* sourceTemplate,
                    const Database<RadioStationInfo>* stations);

    // Begins at any station.
    void SetActiveRadio(bool status);
    void SwitchStation(bool nextStation);
    void FillContentForRadioView(SpriteImage& radioIcon, Text& radioName) const;

    // Once a frame.
    void UpdateRadio();

private:
    enum class RadioState
    {
        Disabled,
        Stop,
        Play,
        Pause
    };

    // Where a station was when the player left it.
    struct TrackTimer
    {
        int lastTrackNumber = 0;
        float trackProgress = 0.0f;     // seconds
        double lastListeningTime = 0.0; // game time
    };

    int StationCount() const { return static_cast<int>(storage.size()); }
    const std::vector<AudioClip*>& Tracks() const;
    bool TryToSetNewRadioStation(int index);
    void SetNewTrack(bool isRandom);
    void TurnTrack(bool inRandomPlace, float timeOffset);

    void OnPauseActivate(const PauseEventParametrs&);
    void OnPauseDeactivate(const PauseEventParametrs&);

    BinderoContext& context;
    const Database<RadioStationInfo>* stations;
    std::vector<TrackTimer> storage; // a station each
    Ref<AudioSource> radioSource;
    RadioState currentState = RadioState::Disabled;
    int currentStation = 0;
    int currentTrack = 0;
    bool isFirstActivation = true;
};
