import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectGeoIpCountryCode } from '@/store/customer/appSlice';
import { useCustomerDealer } from '@/store/customer/customer';

/** With whom a visitor would become a customer. */
const dealersByCountry: Readonly<Record<string, string>> = { AU: 'ZELVAU', GB: 'KORAUK' };

/** What it costs to convert a currency, as a text such as "0.15%". */
export function useFxFee(): string {
  const t = useTranslate();
  const country = useReduxState(selectGeoIpCountryCode);
  const dealer = useCustomerDealer() ?? dealersByCountry[country ?? ''];
  return t([...(dealer ? [`fx-fee.${dealer}`] : []), 'fx-fee']) ?? '0.15%';
}
