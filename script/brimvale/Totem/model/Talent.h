#pragma once

#include <string>

// What a totem's talent asks for and what it gives, in words.
std::string conditionOf(int talent);
std::string giftsOf(int talent);
