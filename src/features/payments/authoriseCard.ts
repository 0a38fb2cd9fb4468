import { useState } from 'react';
import { logException } from '@/core/analytics/crashReporter';
import type { DepositMethod, SavedDepositMethod, WalletPaymentMethodType } from '@/core/schemas/depositMethods';
import { getAllowedCardTypes } from '@/core/schemas/paymentMethods';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { refreshPaymentMethods } from './customerPaymentMethods';
import { addSavedDepositMethod, useGetSavedDepositMethod } from './depositEndpoints';
import { type PaymentResponse, isPaymentResponseSuccessful } from './paymentResponses';
import { authoriseRecurringPaymentWithWalletCard, executeCardDeposit, maybeShowPaymentResponseRefusalReasonAlert } from './paymentWorkers';
import { recurringPaymentsArch } from './recurringPaymentsArch';
import { type PaymentPress, pressWithoutIntent } from './runPayment';

// A card agrees to what is collected later, and pays nothing now

type Methods = readonly DepositMethod[];
type Authorise<Given extends unknown[]> = {
  /** The card as the service has saved it. */
  authorise: (...given: Given) => Promise<SavedDepositMethod | undefined>;
  isLoading: boolean;
};

/** `origin` tells the listeners of "paymentMethodAuthorised" who asked. */
export const useAuthoriseAdyenCardForRecurringPayment = (availableMethods: Methods, origin: string): Authorise<[]> =>
  useAuthorisation(origin, (press) =>
    executeCardDeposit({ type: 'zero-auth' }, { allowedCardTypes: getAllowedCardTypes(availableMethods, true) }, press),
  );

export const useAuthoriseWalletCardForRecurringPayment = (
  availableMethods: Methods,
  origin: string,
): Authorise<[WalletPaymentMethodType]> =>
  useAuthorisation(origin, (press, wallet: WalletPaymentMethodType) =>
    authoriseRecurringPaymentWithWalletCard(wallet, availableMethods, press),
  );

function useAuthorisation<Given extends unknown[]>(
  origin: string,
  ask: (press: PaymentPress, ...given: Given) => Promise<PaymentResponse | undefined>,
): Authorise<Given> {
  const [isLoading, setIsLoading] = useState(false);
  const isHere = useIsMounted();
  const authorise = useEventCallback(async (...given: Given) => {
    setIsLoading(true);
    try {
      const stamp = getSessionStamp();
      const response = await ask(pressWithoutIntent(isHere), ...given);
      return response && isCurrentSession(stamp) ? await fetchAuthorised(response, origin) : undefined;
    } finally {
      setIsLoading(false);
    }
  });
  return { authorise, isLoading };
}

async function fetchAuthorised(response: PaymentResponse, origin: string): Promise<SavedDepositMethod | undefined> {
  if (maybeShowPaymentResponseRefusalReasonAlert(response) || !isPaymentResponseSuccessful(response)) return undefined;
  const { storedPaymentMethodId: id, providerId } = response;
  if (!id || !providerId) {
    logException(new Error("Missing 'storedPaymentMethodId' or 'providerId'"), { team: 'payments' });
    showSomethingWentWrongAlert();
    return undefined;
  }
  const saved = await useGetSavedDepositMethod.execute({ path: { providerId, id } }, { staleAfterMs: 0 });
  if (!saved.ok) {
    saved.error.handle();
    return undefined;
  }
  addSavedDepositMethod(saved.data);
  refreshPaymentMethods();
  recurringPaymentsArch.emit('paymentMethodAuthorised', { paymentMethod: saved.data, origin });
  return saved.data;
}
