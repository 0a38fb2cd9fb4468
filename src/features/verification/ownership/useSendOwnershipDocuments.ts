/*
 * Sends a proof and guards the way out of the page meanwhile. While documents are under way, going
 * back is aborted and isSending lets the page show it. Success replaces all with the pending
 * screen; failure leaves the customer where they are, free to try again.
 */
import { useEffect, useRef, useState } from 'react';
import type { ScreenNavigation } from '@/core/layout/screenProps';
import { useOneAtATime } from '@/core/util/hooks';
import { sendOwnershipDocuments } from '../ownershipDocuments';
import { verifyPaymentMethodOwnershipPendingScreen } from '../ownershipScreens';

/** Nobody leaves while the documents are on their way; afterwards nothing leads back to them. */
export function useSendOwnershipDocuments(navigation: ScreenNavigation | undefined) {
  const [isSending, setSending] = useState(false);
  const isUnderWay = useRef(false);
  // A ref, not the state, because the handler is registered once per navigation and would
  // otherwise keep seeing the first value.
  useEffect(() => navigation?.addBackHandler(({ abort }) => isUnderWay.current && abort()), [navigation]);
  const send = useOneAtATime(async (proof: Parameters<typeof sendOwnershipDocuments>[0]) => {
    isUnderWay.current = true;
    setSending(true);
    const isSent = await sendOwnershipDocuments(proof).finally(() => {
      isUnderWay.current = false;
      setSending(false);
    });
    if (isSent) await verifyPaymentMethodOwnershipPendingScreen.open({ type: proof.type }, { behaviour: 'replace-all' });
  });
  return { isSending, send };
}
