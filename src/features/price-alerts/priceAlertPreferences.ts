import { notBuilt } from '@/core/util/notBuilt';

type Preferences = { volatilityAlertsEnabled: boolean };

export const useGetPriceAlertPreferences = {
  getData: (_payload: {}): Preferences | null => notBuilt('the preferences of price alerts', null),
};
