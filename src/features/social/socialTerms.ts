/*
 * Finds out whether the customer has accepted the social terms, and asks for it where needed. The
 * query's answer is persisted by customer and is the one record: accepting and adopting an older
 * record both write to it. The gate asks `fetchDidAcceptSocialTerms` first and opens the flyout
 * just when that says no.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { followPress } from '@/core/util/unansweredPresses';
import { getCustomerUuid } from '@/store/customer/customer';
import { socialTermsFlyout } from './terms/socialTermsFlyout';

const path = '/rest/social-settings/v1/disclaimers';

export const useGetDidAcceptSocialTerms = createUseEndpoint({
  endpoint: { route: { name: 'getDidAcceptSocialTerms', method: 'GET', path, response: z.object({ disclaimerAccepted: z.boolean() }) } },
  persistence: { key: getCustomerUuid },
});

const rememberAcceptance = (): void => useGetDidAcceptSocialTerms.setData({}, { disclaimerAccepted: true });

export const useAcceptSocialTerms = createUseMutationEndpoint({
  endpoint: { route: { name: 'acceptSocialTerms', method: 'POST', path: `${path}/accept` }, options: { isIdempotent: true } },
  onDidExecute: rememberAcceptance,
});

/** By what the device knows. */
export const checkAreSocialTermsAcceptedInLocalStorage = (): boolean => useGetDidAcceptSocialTerms.getData({})?.disclaimerAccepted ?? false;

export async function fetchDidAcceptSocialTerms(): Promise<boolean> {
  // A known yes is enough and saves the request.
  if (checkAreSocialTermsAcceptedInLocalStorage()) return true;
  // A stored no may be outdated, for instance after accepting on another device, so it counts as
  // stale at once.
  const result = await useGetDidAcceptSocialTerms.execute({}, { staleAfterMs: 0 });
  // A failed request counts as not accepted: the gate then shows the terms instead of letting the
  // customer through.
  return result.ok && !!result.data?.disclaimerAccepted;
}

/** Earlier versions kept it on the device alone. */
export function adoptAcceptanceOfEarlierVersions(): void {
  const uuid = getCustomerUuid();
  // An answer that is already held wins over the old record, even if it says no.
  if (!uuid || useGetDidAcceptSocialTerms.getData({})) return;
  if (appLocalStorage.get('didAcceptSocialTermsByCustomerId')[uuid] !== true) return;
  rememberAcceptance();
  void appLocalStorage.resetToDefault('didAcceptSocialTermsByCustomerId');
}

type Gate = { sourceUI: string; onDidOpen?: () => void; onDidClose?: () => void };

/** Stands before all that other customers have written: says once what it is, and answers whether the customer agrees. */
export async function ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI, onDidOpen, onDidClose }: Gate): Promise<boolean> {
  const isAccepted = await followPress(() => coverWhileSlow(fetchDidAcceptSocialTerms()));
  // `followPress` can also yield undefined. That is answered with false, but without opening the
  // flyout.
  if (isAccepted !== false) return isAccepted ?? false;
  onDidOpen?.();
  return new Promise((resolve) => {
    // A promise settles once, so after `resolve(true)` the later `resolve(false)` changes nothing;
    // it answers for a flyout closed without agreeing. `onDidClose` runs in both cases.
    void ask(socialTermsFlyout, { sourceUI, onDidAccept: () => resolve(true) }).then(() => {
      onDidClose?.();
      resolve(false);
    });
  });
}
