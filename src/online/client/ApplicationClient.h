#pragma once
#include "core/Singleton.h"

// Stays for the whole run: whoever asks the backend for something that the present scene needn't live to see runs it on this.
class ApplicationClient : public Singleton<ApplicationClient> {};
