import { getAccountId, getAccountType, getCustomerDealer } from '@/store/customer/customer';
import type { DeclarationCallbacks, DeclarationConfig, DepositDeclaration } from '../depositDeclaration';
import { useGetDepositDeclarationDetails, useGetDepositDeclarationState } from '../depositDeclarationEndpoints';
import { paymentsWsClient } from '../paymentsWsClient';
import { koraDepositDeclarationScreen } from './depositDeclarationScreens';

export async function declareDeposit(
  config: DeclarationConfig,
  { onWillOpen, onWillClose }: DeclarationCallbacks = {},
): Promise<DepositDeclaration> {
  const isUnasked = config.mode === 'bank-transfer';
  const details = await useGetDepositDeclarationDetails.execute({}, { staleAfterMs: 0 });
  if (!details.ok) {
    if (!isUnasked) details.error.handle();
    return { checked: false };
  }
  return new Promise((resolve) => {
    let declaration: DepositDeclaration = { checked: false };
    const settle = () => resolve(declaration);
    const params = { config, details: details.data, onSubmit: (filled: DepositDeclaration) => void (declaration = filled) };
    const opening = koraDepositDeclarationScreen.open(params, {
      strategy: 'modal',
      modalLayerPriority: isUnasked ? { schedule: 'when-free', id: 'koraDepositDeclaration' } : undefined,
      onModalWillOpen: onWillOpen,
      onModalWillClose: onWillClose,
      onModalDidClose: settle,
    });
    void opening.then((opened) => opened.ok || settle());
  });
}

/** Called after a log-in, and when the service says that a declaration is due. */
export async function checkForUnfilledKoraDepositDeclaration(): Promise<DepositDeclaration | undefined> {
  if (getCustomerDealer() !== 'KORA' || getAccountType() !== 'LIVE') return undefined;
  const state = await useGetDepositDeclarationState.execute({}, { staleAfterMs: 0 });
  if (!state.ok || state.data.accountId !== getAccountId() || state.data.status !== 'UNFILLED') return undefined;
  return declareDeposit({ mode: 'bank-transfer' });
}

/** Called once, with the first log-in. */
export function followDepositDeclarations(): void {
  paymentsWsClient.subscribe('deposit-declaration-updates', ({ payload: { status } }) => {
    useGetDepositDeclarationState.updateData({}, (state) => void (state.status = status));
    if (status === 'UNFILLED') void checkForUnfilledKoraDepositDeclaration();
  });
}

/** Whoever pays at their bank is away when the service says that a declaration is due. Who has been asked isn't at each return. */
export function checkForMissedDepositDeclaration(): void {
  if (useGetDepositDeclarationState.getData({})?.status !== 'UNFILLED') void checkForUnfilledKoraDepositDeclaration();
}
