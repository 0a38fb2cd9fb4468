/*
 * Asks the endpoint which trading types the customer may open. A logged-out customer, a failed
 * request and an answer without data all become an error result, and a given loader id makes the
 * request run inside withLoader.
 */
import { type LoaderId, withLoader } from '@/core/centralStore/loaders';
import type { TradingTypeConfigsBySubSystem } from '@/core/schemas/tradingTypesBySubSystem';
import { type Result, err } from '@/core/util/result';
import { getCustomerIsLoggedIn } from './customer';
import { useGetEligibleTradingTypesEndpoint } from './eligibleTradingTypes';

export async function fetchOrReuseEligibleTradingTypes(loader?: LoaderId): Promise<Result<TradingTypeConfigsBySubSystem>> {
  if (!getCustomerIsLoggedIn()) return err('Not logged in');
  const fetchTypes = () => useGetEligibleTradingTypesEndpoint.execute({});
  const result = await (loader ? withLoader(loader, fetchTypes) : fetchTypes());
  return result.ok && result.data ? { ok: true, data: result.data } : err('Failed to fetch eligible trading types');
}
