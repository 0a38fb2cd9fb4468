import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { setExceptionReaction } from '@/store/customer/handleError';
import { DepositBreak, DepositsRestricted } from './depositRestrictions';
import { IsaLimitExceeded } from './isaErrors';

/** The payment itself may still be refused for what was checked before it. */
export function startExplainingRefusedMoney(): void {
  setExceptionReaction('DepositsRestricted', (info) => DepositsRestricted.handle?.(DepositsRestricted.schema.parse(info)));
  setExceptionReaction('DepositBreak', (info) => DepositBreak.handle?.(DepositBreak.schema.parse(info)));
  setExceptionReaction('IsaLimitExceeded', (info) => IsaLimitExceeded.handle?.(IsaLimitExceeded.schema.parse(info)));
  for (const name of ['IsaInactive', 'IsaAccountNotFound'])
    setExceptionReaction(name, () => void isaDeclarationRenewalScreen.open({ sourceUI: 'deposit' }));
}
