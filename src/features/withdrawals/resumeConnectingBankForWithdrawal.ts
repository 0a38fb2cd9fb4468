import { readConnectedAccounts } from '@/features/payments/connectBank';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import {
  withdrawalConnectBankAccountFailedScreen,
  withdrawalConnectBankAccountSelectScreen,
} from './connect-bank/connectBankAccountScreens';
import { withdrawalAmountScreen } from './withdrawalAmountScreen';

/** For customers who come back from their bank when the app has been closed meanwhile. */
export async function resumeConnectingBankForWithdrawal(): Promise<void> {
  const outcome = await readConnectedAccounts();
  if (outcome.state === 'ended') return;
  const opened = await withdrawalAmountScreen.open({ sourceUI: 'link-redirect' }, { strategy: 'modal' });
  if (!opened.ok) return;
  if (outcome.state === 'refused') await withdrawalConnectBankAccountFailedScreen.open({ error: outcome.reason });
  else
    await withdrawalConnectBankAccountSelectScreen.open({ currency: getAccountCurrencyCode() ?? '', bankAccounts: outcome.bankAccounts });
}
