#pragma once

#include <string>

// Numbers as the language shown writes them.
namespace engine {

// "12,500", "12.500", "12 500"
std::string LocalizedNumber(long long number);
// "7.5", "7,5", "+12,500.5": of a number that is written already.
std::string LocalizedDecimal(std::string number);
// "38.7%", "38,7 %", "%38,7": the same with the sign.
std::string LocalizedPercent(std::string number);
std::string LocalizedPercent(int number);
// "4-1", "4:1"
std::string LocalizedScore(int home, int away);

}  // namespace engine
