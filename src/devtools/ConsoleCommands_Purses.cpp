/*
 * Commands that set currencies, their caps and the time until the next energy or life. Amounts go
 * through SetAmount, which lifts the cap when needed; the cap commands set the cap alone. The two
 * times are written to Currencies and then told to the countdown on screen.
 */
#include "devtools/ConsoleCommands.h"
#include "economy/Currencies.h"
#include "engine/scene/World.h"
#include "ui/hud/Component_Appointment.h"

namespace Quorlan::Velmora {

namespace {

void SetAmount(CurrencyID currency, int amount) {
    // The cap comes first, so that the amount fits under it: for 500 with a cap of 100, the cap is
    // raised to at least 500 before the purse is filled.
    Currencies::MakeSureCapIsAtLeast(currency, amount);
    Currencies::SetCurrencyAmount(currency, amount, true);
}

template <class Appointment>
void TellCountdown() {
    // The countdown may not be in the scene. The new time is set all the same.
    if (auto* countdown = Engine::World::Find<Appointment>()) countdown->Cheat_ApptChanged();
}

}  // namespace

void ConsoleCommands::SetPremium(int amount) {
    SetAmount(CurrencyID::Premium, amount);
}
void ConsoleCommands::SetStone(int amount) {
    SetAmount(CurrencyID::Stone, amount);
}
void ConsoleCommands::SetCoins(int amount) {
    // What the console calls coins is the currency Emblems, here and in SetCapCoins.
    SetAmount(CurrencyID::Emblems, amount);
}
void ConsoleCommands::SetEnergy(int amount) {
    SetAmount(CurrencyID::Energy, amount);
}
void ConsoleCommands::SetCapCoins(int amount) {
    Currencies::DEBUG_CheatCapTo(CurrencyID::Emblems, amount);
}
void ConsoleCommands::SetCapStone(int amount) {
    Currencies::DEBUG_CheatCapTo(CurrencyID::Stone, amount);
}

void ConsoleCommands::SetEnergySecsLeft(int secondsLeft) {
    Currencies::s_nextEnergyTime = TimeStamp(secondsLeft);
    TellCountdown<Component_EnergyAppointment>();
}

void ConsoleCommands::SetLifeSecsLeft(int secondsLeft) {
    Currencies::s_nextLifeTime = TimeStamp(secondsLeft);
    TellCountdown<Component_LifeAppointment>();
}

}  // namespace Quorlan::Velmora
