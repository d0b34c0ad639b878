#pragma once

#include <string>

// A long text as requests carry it: packed by zlib, in Base64.
std::string packText(const std::string& text);
