#pragma once
#include "core/Singleton.h"

// Runs requests to the backend that may outlive the present scene.
class ApplicationClient : public Singleton<ApplicationClient> {};
