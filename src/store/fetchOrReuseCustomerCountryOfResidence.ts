import { api } from '@/core/api/api';
import { getCustomerCountryOfResidence, setCustomerCountryOfResidence } from './customer';
import { withLoader } from './loaders';

/** Nothing when it can't be had. */
export async function fetchOrReuseCustomerCountryOfResidence(loader?: string): Promise<string | undefined> {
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
