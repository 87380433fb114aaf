#pragma once
#include <vector>

class TempoMap;
struct Platform;

// The ball's way through a song: it hops from platform to platform, and bounces to the beat between them. All times are those of
// the chart.
class HopPath {
public:
    HopPath() = default;
    HopPath(const std::vector<Platform>& platforms, const TempoMap& tempo, double end, float speed);

    float HeightAt(double time, double since) const; // height above the road for a ball that started at `since`
    double LastContact(double time) const;           // when the ball last touched the ground or a platform
    const std::vector<double>& Beats() const { return beats; }

private:
    struct Contact {
        double time = 0;
        bool isPlatform = false;
    };
    std::size_t NextContact(double time) const; // index of the first contact after this time

    std::vector<Contact> contacts;
    std::vector<double> beats;
    float speed = 1; // units that the ball travels in a second
};
