import { useSetTimeZone } from '@/core/api/setTimeZone';
import { useGetFeaturesEdge } from '@/core/flags/featuresEdge';
import { useGetAccountPrefs, useGetCustomerPrefs, useSaveAccountPrefs, useSaveCustomerPrefs } from '@/core/flags/prefs';
import type { Service } from '../service';
import { getInvitations } from './inviteAFriend';

type Entry = { key: string; value: unknown };

/** What the client keeps on the service: entries by key, for the customer and for each account. */
export function answerPreferences(service: Service): void {
  const kept = new Map<string, Map<string, Entry>>();
  const of = (owner: string) => kept.get(owner) ?? kept.set(owner, new Map()).get(owner) ?? new Map<string, Entry>();
  const read = (owner: string) => [...of(owner).values()];
  const write = (owner: string, entries: readonly Entry[]) => entries.forEach((entry) => of(owner).set(entry.key, entry));

  service.answer(useGetCustomerPrefs, ({ customer }) => read(`customer ${customer.id}`));
  service.answer(useSaveCustomerPrefs, ({ customer, body }) => write(`customer ${customer.id}`, body));
  service.answer(useGetAccountPrefs, ({ account }) => read(`account ${account.id}`));
  service.answer(useSaveAccountPrefs, ({ account, body }) => write(`account ${account.id}`, body));
  service.answer(useGetFeaturesEdge, ({ customer }) => ({
    portfolioAnalysesDisabled: false,
    personalPieAnalysesDisabled: false,
    socialPieAnalysesDisabled: false,
    portfolioTransfersEnabled: true,
    cryptoLimitOrdersEnabled: true,
    bonusPrograms: { inviteAFriend: getInvitations(customer), promoCodeEnabled: true },
    interestOnCash: { eligible: true },
  }));
  service.answer(useSetTimeZone, () => undefined);
}
