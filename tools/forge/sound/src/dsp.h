// Small building blocks shared by instruments, effects and the mixer.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <vector>

inline constexpr double sample_rate = 44100;
inline constexpr double turn = 2 * std::numbers::pi;

using Samples = std::vector<float>;

struct Stereo {
    Samples left, right;

    Stereo() = default;
    explicit Stereo(std::size_t length) : left(length), right(length) {}
    std::size_t size() const { return left.size(); }
};

inline std::size_t samples_in(double seconds) { return std::size_t(std::lround(seconds * sample_rate)); }
inline double decibels(double db) { return std::pow(10, db / 20); }

// Factor per sample of an exponential fall by 60 d_b in the given time.
inline double fall_per_sample(double seconds) { return std::pow(0.001, 1 / (seconds * sample_rate)); }

// Seeded white noise between -1 and 1: the same seed gives the same sound on every run.
class Noise {
public:
    explicit Noise(std::uint32_t seed) : state_(seed * 2654435761u + 1013904223u) { state_ += state_ == 0; }

    double operator()()
    {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return state_ / 2147483648.0 - 1;
    }

private:
    std::uint32_t state_;
};

// State-variable filter; one call of `feed` updates all three outputs.
class Filter {
public:
    double low = 0, band = 0, high = 0;

    void tune(double cutoff, double resonance = 0.7)
    {
        const double g = std::tan(turn / 2 * std::clamp(cutoff, 10.0, 0.45 * sample_rate) / sample_rate);
        damping_ = 1 / resonance;
        a1_ = 1 / (1 + g * (g + damping_));
        a2_ = g * a1_;
        a3_ = g * a2_;
    }

    void feed(double input)
    {
        const double v3 = input - state2_;
        const double v1 = a1_ * state1_ + a2_ * v3;
        const double v2 = state2_ + a2_ * state1_ + a3_ * v3;
        state1_ = 2 * v1 - state1_;
        state2_ = 2 * v2 - state2_;
        low = v2;
        band = v1 * damping_;
        high = input - band - v2;
    }

private:
    double damping_ = 1, a1_ = 1, a2_ = 0, a3_ = 0, state1_ = 0, state2_ = 0;
};

enum class Wave { sine, triangle, saw, pulse };

// Band-limited oscillator: jumps and corners of the waveform are rounded over two samples.
class Oscillator {
public:
    explicit Oscillator(double phase) : phase_(phase) {}

    double next(Wave wave, double frequency, double width = 0.5)
    {
        step_ = std::min(frequency / sample_rate, 0.45);
        phase_ += step_;
        phase_ -= std::floor(phase_);
        switch (wave) {
        case Wave::sine: return std::sin(turn * phase_);
        case Wave::triangle:
            return 1 - 4 * std::abs(phase_ - 0.5) + 8 * step_ * (corner(phase_) - corner(phase_ + 0.5));
        case Wave::saw: return saw(phase_);
        case Wave::pulse: return saw(phase_) - saw(phase_ + 1 - width);
        }
        return 0;
    }

private:
    // Distance in samples to the nearest wrap of the phase, from -1 to 1; 2 when further away.
    double near_wrap(double phase) const
    {
        if (phase < step_) return phase / step_;
        if (phase > 1 - step_) return (phase - 1) / step_;
        return 2;
    }

    double saw(double phase) const
    {
        phase -= std::floor(phase);
        const double x = near_wrap(phase);
        const double rounding = x > 1 ? 0 : x < 0 ? (x + 1) * (x + 1) : -(x - 1) * (x - 1);
        return 2 * phase - 1 - rounding;
    }

    double corner(double phase) const
    {
        phase -= std::floor(phase);
        const double x = std::abs(near_wrap(phase));
        return x > 1 ? 0 : std::pow(1 - x, 3) / 6;
    }

    double phase_, step_ = 0;
};
