import { api } from '@/core/api/api';
import { type LoaderId, withLoader } from '@/core/centralStore/loaders';
import { getCustomerCountryOfResidence, setCustomerCountryOfResidence } from './customer';

/** Nothing when it can't be had. */
export async function fetchOrReuseCustomerCountryOfResidence(loader?: LoaderId): Promise<string | undefined> {
  const known = getCustomerCountryOfResidence();
  if (known) return known;
  const fetchCountry = () => api('getCustomerCountryOfResidence');
  try {
    const country = await (loader ? withLoader(loader, fetchCountry) : fetchCountry());
    setCustomerCountryOfResidence(country);
    return country;
  } catch {
    return undefined;
  }
}
