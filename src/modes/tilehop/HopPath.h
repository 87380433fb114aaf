#pragma once
#include <vector>

class TempoMap;
struct Platform;

// How the ball comes along: it hops from platform to platform, and where there is none for a while it bounces to the beat. All
// times are those of the chart.
class HopPath {
public:
    HopPath() = default;
    HopPath(const std::vector<Platform>& platforms, const TempoMap& tempo, double end, float speed);

    float HeightAt(double time, double since) const; // above the road, if it has set out then
    double LastContact(double time) const;           // when it was on the ground
    const std::vector<double>& Beats() const { return beats; }

private:
    struct Contact {
        double time = 0;
        bool isPlatform = false;
    };
    std::size_t Next(double time) const; // the first contact after it

    std::vector<Contact> contacts;
    std::vector<double> beats;
    float speed = 1; // units of the road a second
};
