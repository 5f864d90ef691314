#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Common/SlowUpdate/TimeUnScaledTimer.h"
#include "Engine/Testing/WorldTest.h"

namespace
{
struct SlowUpdateOwner
{
    void Tick()
    {
        ++calls;
        deltaAtCall = proc->DeltaTime();
        if (nextPeriod > 0.0f)
            proc->SetUpdateTime(nextPeriod);
    }
    SlowUpdateProc* proc = nullptr;
    int calls = 0;
    float deltaAtCall = 0.0f;
    float nextPeriod = 0.0f;
};

// One character a tick: whether it called.
std::string Play(SlowUpdateProc& proc, SlowUpdateOwner& owner, const std::vector<float>& ticks)
{
    owner.proc = &proc;
    std::string result;
    for (float tick : ticks)
    {
        const int before = owner.calls;
        proc.ProceedOnFixedUpdate(tick);
        result += owner.calls == before ? '-' : owner.calls == before + 1 ? 'x' : '?';
    }
    return result;
}
}

TEST(SlowUpdateTest, CallsOnceAPeriodOnAverage)
{
    struct Case
    {
        const char* what;
        float period;
        bool isFirstAtOnce;
        std::vector<float> ticks;
        const char* calls;
    };
    for (const Case& test : std::vector<Case>{
             {"carries the rest over", 1.0f, true, std::vector<float>(9, 0.375f), "x--x--x-x"},
             {"waits a period first", 1.0f, false, std::vector<float>(5, 0.5f), "--x-x"},
             {"makes up for a long tick", 1.0f, true, {3.5f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f}, "xxxx--"},
             {"calls each tick without a period", 0.0f, true, {0.1f, 0.1f, 0.1f}, "xxx"},
         })
    {
        SlowUpdateOwner owner;
        SlowUpdateProc proc{{&owner, &SlowUpdateOwner::Tick}, test.period, test.isFirstAtOnce};
        EXPECT_EQ(Play(proc, owner, test.ticks), test.calls) << test.what;
    }
}

TEST(SlowUpdateTest, TheOwnerCanCallAndChangeThePeriod)
{
    SlowUpdateOwner owner;
    SlowUpdateProc proc{{&owner, &SlowUpdateOwner::Tick}, 1.0f, false};
    EXPECT_EQ(Play(proc, owner, {1.0f}), "-");
    proc.CallTick(true);
    EXPECT_EQ(Play(proc, owner, {1.0f}), "-");
    proc.CallTick(false);
    owner.nextPeriod = 0.25f;
    EXPECT_EQ(Play(proc, owner, {0.25f, 0.0f, 0.25f}), "xx-");
    EXPECT_EQ(owner.deltaAtCall, 0.25f);
}

using TimerTest = WorldTest;

TEST_F(TimerTest, TicksOfGameTimeStopInAPauseAndRealTimeDoesNot)
{
    SlowUpdateOwner owner;
    SlowUpdateProc proc{{&owner, &SlowUpdateOwner::Tick}, 1.0f, false};
    TimeUnScaledTimer timer(1.0f);
    Time::SetScale(0.0f);
    world.Run(0.5f);
    EXPECT_TRUE(timer.IsTimeToAction());
    timer.ResetTime();
    world.Run(0.9f);
    EXPECT_FALSE(timer.IsTimeToAction());
    world.Run(0.2f);
    EXPECT_TRUE(timer.IsTimeToAction());
    EXPECT_EQ(Play(proc, owner, std::vector<float>(5, -1.0f)), "-----");
}
