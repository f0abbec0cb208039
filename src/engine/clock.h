// All time that the game sees. Nothing else asks the operating system for it.
#pragma once

namespace engine {

struct DateTime {
    int year = 2000, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
};

long milliseconds_since_1970(const DateTime& utc);

class Clock {
public:
    virtual ~Clock() = default;
    virtual double seconds() const = 0; // since the program started; never stops, never jumps
    virtual long uptime() const = 0;    // milliseconds since the machine started, its sleep included
    virtual DateTime local() const = 0;
    virtual DateTime utc() const = 0;
    virtual void sleep(int milliseconds) = 0;
};

class RealClock final : public Clock {
public:
    RealClock();
    double seconds() const override;
    long uptime() const override;
    DateTime local() const override;
    DateTime utc() const override;
    void sleep(int milliseconds) override;

private:
    long long start_ns_;
};

// Stands still until told: one step of 1/60 s a frame in tests.
class SteppedClock final : public Clock {
public:
    explicit SteppedClock(DateTime start = {2026, 4, 1, 9, 0, 0, 0}) : start_(start) {}
    void advance(double seconds) { seconds_ += seconds; }
    double seconds() const override { return seconds_; }
    long uptime() const override { return static_cast<long>(seconds_ * 1000 + 0.5); }
    void set_date(DateTime start) { start_ = start; } // as a player does who changes the machine's clock
    DateTime local() const override;
    DateTime utc() const override; // nine hours behind: tests run in Japan time
    void sleep(int milliseconds) override { advance(milliseconds / 1000.0); }

private:
    DateTime start_;
    double seconds_ = 0;
};

}
