import { getCountryOfResidenceEndpoint } from '@/core/api/sessionCalls';
import { type LoaderId, withLoader } from '@/core/centralStore/loaders';
import { fetchFeaturesEdge } from '@/core/flags/featuresEdge';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getCustomerCountryOfResidence, setCustomerCountryOfResidence } from './customer';

/** Nothing when it can't be had. */
export async function fetchOrReuseCustomerCountryOfResidence(loader?: LoaderId): Promise<string | undefined> {
  const known = getCustomerCountryOfResidence();
  if (known) return known;
  const fetchCountry = () => getCountryOfResidenceEndpoint.execute({});
  const country = await (loader ? withLoader(loader, fetchCountry) : fetchCountry());
  if (!country.ok) return undefined;
  setCustomerCountryOfResidence(country.data);
  return country.data;
}

/** After a log-in, which may not say where the customer lives: that decides what they are offered, and may trade. */
export async function fetchCountryAndFeatures(): Promise<void> {
  const stamp = getSessionStamp();
  const isCountryKnown = async () => !isCurrentSession(stamp) || (await fetchOrReuseCustomerCountryOfResidence()) !== undefined;
  if (await isCountryKnown()) await fetchFeaturesEdge();
  else void repeatUntilDone(isCountryKnown).then(() => fetchFeaturesEdge());
}
