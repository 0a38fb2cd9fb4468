import type { Feature } from '@/core/centralStore/feature';
import { setCustomerHooks } from '@/store/customer/customerHooks';
import './cfdWarnings';
import './tradingTypeIntroFlyout';
import { explainRefusedClosing } from './closeAccountScreen';

export const accounts: Feature = {
  start: () => setCustomerHooks({ explainRefusedClosing }),
};
