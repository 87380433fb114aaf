#include "engine/platform/Device.h"
#include <fstream>

const std::string& Device::Model() {
    static const std::string model = [] {
        std::string name;
        std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), name);
        return name.empty() ? "unknown" : name;
    }();
    return model;
}
