import { translate } from '@/core/l10n/translate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { showAlert } from '@/core/ui/components/alerts';
import { getConnectionRefusalText, readConnectedAccounts } from '@/features/payments/connectBank';
import { useGetAvailableDepositMethods } from '@/features/payments/depositEndpoints';
import { trueLayerConnectBankAccountAuthoriseScreen, trueLayerConnectBankAccountSelectBankAccountScreen } from '../connectBankScreens';
import { depositScreen } from '../depositScreen';
import { getDepositCurrency, setDepositMethod } from '../paying/depositFlowStore';
import { startDepositFlow } from '../startDepositFlow';

/** Instant bank payments need an account to come from: the running deposit goes on with the one that is connected. */
export async function connectBankForDeposit(currency = getDepositCurrency()): Promise<void> {
  await trueLayerConnectBankAccountAuthoriseScreen.open({ onBankAccountConnected: (method) => payFrom(method, currency) });
}

async function payFrom(method: SavedDepositMethod, currency: string | undefined): Promise<void> {
  const available = useGetAvailableDepositMethods.getData({ path: { category: 'deposit' } });
  const supportsRecurring = available?.some(({ name, supportsRecurring }) => name === method.type && supportsRecurring) ?? false;
  setDepositMethod({ type: 'saved', method, supportsRecurring }, currency, true);
  await depositScreen.open({}, { behaviour: 'navigate' });
}

/** For customers who come back from their bank when the app has been closed meanwhile. */
export async function resumeConnectingBankForDeposit(): Promise<void> {
  const outcome = await readConnectedAccounts();
  if (outcome.state === 'refused') tellNotConnected(outcome.reason);
  if (outcome.state !== 'connected' || !(await startDepositFlow({ sourceUI: 'link-redirect' }))) return;
  await trueLayerConnectBankAccountSelectBankAccountScreen.open({
    bankAccounts: outcome.bankAccounts,
    onBankAccountConnected: (method) => payFrom(method, getDepositCurrency()),
  });
}

export const tellNotConnected = (reason: string): void =>
  showAlert({ title: translate('UIControls.unableToConnect'), message: getConnectionRefusalText(reason, 'deposit', translate) });
