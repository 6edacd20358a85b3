#include "game/Shop/ShopMNG.h"

namespace kickvane {

engine::Task<> ShopMNG::WaitUntilProductsLoadedAsync() { co_return; }
engine::Task<> ShopMNG::LoadProductsData() { co_return; }
std::vector<ComprableItemLuxury*> ShopMNG::GetLuxuryByType(LuxuryType) const { return {}; }
Comprable* ShopMNG::FindComprable(const std::string&) const { return {}; }
void ShopMNG::CheckForBackendConnection(std::function<void(bool)> callback) {}
void ShopMNG::OnBackendConnectionChanged(bool) {}
void ShopMNG::CheckForInternetConnection(std::function<void(bool)> callback) {}
void ShopMNG::OnConnectionStatusChanged(int) {}
void ShopMNG::UpdateItemsPrices() {}
void ShopMNG::UpdateAgentPrices() {}
void ShopMNG::UpdateItemPricesOnSalaryChange() {}
bool ShopMNG::CanAfford(const std::string&) const { return {}; }
int ShopMNG::GetPriceOfEnergyOne(const ComprableEnergy&) { return {}; }
std::vector<int> ShopMNG::GetEnergyOnePrices(const ComprableEnergy&) const { return {}; }
int ShopMNG::GetLowestMultiple(float, int) { return {}; }
void ShopMNG::UpdateUnlockedProductsData(bool) {}
bool ShopMNG::IsNewUnlockedItem(const std::string&) const { return {}; }
void ShopMNG::LoadUnlockedProductsData(int) {}
bool ShopMNG::ReachedMaxPurchases(const std::string&) const { return {}; }
void ShopMNG::UpdatePurchasedItems(const std::string&) {}
void ShopMNG::SaveDailyPurchasedItems() {}
void ShopMNG::LoadDailyPurchasedItems(int) {}
void ShopMNG::OnCreated() {}
void ShopMNG::OnStart() {}
engine::Task<> ShopMNG::StartUp() { co_return; }
void ShopMNG::ReadTables(const std::vector<std::string>&) {}
int ShopMNG::UnlockedSponsors() const { return {}; }

ENGINE_COMPONENT(ShopMNG);

}  // namespace kickvane
