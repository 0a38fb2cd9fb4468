import { dispatch } from '@/core/centralStore/centralStore';
import { getDeviceCountryCode } from '@/platform/deviceLanguages';
import { appSlice } from '@/store/customer/appSlice';
import { useGetGeoIpCountryCode } from '../useGetGeoIpCountryCode';

/** Phones are often set to the United States wherever they are. */
export function getFallbackCountryCode(): string {
  const code = getDeviceCountryCode() ?? 'GB';
  return code === 'US' ? 'GB' : code;
}

/** Codes that name no country: a region, or an address that hides itself. */
const placeless = ['EU', 'A1', 'A2'];

export async function getGeoIpCountryCode(): Promise<string> {
  const result = await useGetGeoIpCountryCode.execute({});
  return result.ok && result.data.length === 2 && !placeless.includes(result.data) ? result.data : getFallbackCountryCode();
}

/** For what visitors see before they log in. */
export async function fetchAndSaveGeoIpCountryCodeInState(): Promise<void> {
  const save = (code: string) => dispatch(appSlice.actions.setGeoIpCountryCode(code));
  save(getFallbackCountryCode());
  save(await getGeoIpCountryCode());
}
