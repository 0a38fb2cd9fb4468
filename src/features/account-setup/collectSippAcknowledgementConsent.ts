import { notBuilt } from '@/core/util/notBuilt';

/** Whether the customer has acknowledged what a pension account is. */
export const collectSippAcknowledgementConsent = async (): Promise<{ didAccept: boolean }> =>
  notBuilt('the acknowledgement that a pension account asks for', { didAccept: false });
