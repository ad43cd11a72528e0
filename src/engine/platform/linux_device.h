#pragma once
#include <filesystem>
#include <string>

namespace engine {

// Device::HardwareAddress, from a folder like /sys/class/net.
std::string FirstHardwareAddress(const std::filesystem::path& cards);

}  // namespace engine
