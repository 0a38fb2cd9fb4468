/*
 * Removes price alerts, be it one, those of a ticker or all of them, with or without asking the
 * customer first. The removals take the alerts out of the store before their request goes out, as
 * they are needed afterwards: to check whether they are gone and to see if the service had made
 * some of them. One shared helper then reports an error or offers the volatility settings. The
 * confirmations end in the same removals, so both ways behave alike.
 */
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { filterFalsy } from '@/core/util/collections';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { volatilityPriceAlertsFlyout } from '../price-moves/volatilityPriceAlertsFlyout';
import {
  useCancelPriceAlert,
  useDeletePriceAlerts,
  useDeletePriceAlertsForTicker,
  useGetPriceAlertsEndpoint,
} from '../priceAlertEndpoints';
import { extractArePriceAlertPreferencesVisible, useGetPriceAlertPreferences } from '../priceAlertPreferences';
import type { PriceAlert } from '../priceAlertSchemas';
import { getAllPriceAlerts, getPriceAlert, getPriceAlertsForTicker, usePriceAlertsStore } from '../priceAlertsStore';

/** Who removes what the service made by itself may want none of that. */
export function maybeShowPriceAlertsVolatilitySettingsOnDelete(removed: readonly PriceAlert[]): void {
  const preferences = useGetPriceAlertPreferences.getData({});
  if (!extractArePriceAlertPreferencesVisible(preferences) || !preferences?.volatilityAlertsEnabled) return;
  // One such alert among many is enough. If one of three was made by the service, the flyout opens
  // with the text for several, as the length counts all that were removed. An empty list opens
  // nothing.
  if (!removed.some(({ isSystem }) => isSystem)) return;
  void volatilityPriceAlertsFlyout.open({
    showDescription: true,
    descriptionTranslationKey:
      removed.length > 1 ? 'price-alert.system.deleted-alerts-description' : 'price-alert.system.auto-alert-description',
  });
}

/**
 * Asks the service anew, as a list from before the removal would still hold the alerts. A list
 * that can't be had counts as "not gone".
 */
async function areGone(alerts: readonly PriceAlert[]): Promise<boolean> {
  const served = await useGetPriceAlertsEndpoint.execute({ query: {} }, { staleAfterMs: 0 });
  return served.ok && !served.data.some(({ id }) => alerts.some((alert) => alert.id === id));
}

/** Says whether they are gone, also where the answer was lost. */
async function remove(alerts: readonly PriceAlert[], execute: () => Promise<Result<unknown, EndpointError>>): Promise<boolean> {
  // Taken before the first await, so that nobody who signed in meanwhile gets the flyout for
  // another session's alerts.
  const session = getSessionStamp();
  const result = await execute();
  // Success needs no second request, and a clear refusal gets none. Only an unknown outcome is
  // settled by looking at the list.
  const isDone = result.ok || (isOutcomeUnknown(result.error) && (await areGone(alerts)));
  // An error is shown only when the alerts are still there, or it would contradict what the
  // customer sees.
  if (!isDone && !result.ok) result.error.handle();
  else if (isCurrentSession(session)) maybeShowPriceAlertsVolatilitySettingsOnDelete(alerts);
  return isDone;
}

/**
 * For an id that the store doesn't know the request still goes out, but no flyout follows.
 */
export const cancelPriceAlert = (id: string) =>
  remove(filterFalsy([getPriceAlert(id)]), () => useCancelPriceAlert.execute({ path: { id } }));

export const deletePriceAlertsForTicker = (ticker: string) =>
  remove(getPriceAlertsForTicker(ticker), () => useDeletePriceAlertsForTicker.execute({ query: { ticker } }));

/**
 * The loader covers the deletion alone, not the look at the list that may follow a lost answer.
 */
export const deletePriceAlerts = () =>
  remove(getAllPriceAlerts(), () => withLoader(getGlobalLoader('with-mask'), () => useDeletePriceAlerts.execute({})));

/** Answers whether the alert is gone. */
export const showCancelPriceAlertConfirmation = (id: string, ticker: string): Promise<boolean> =>
  new Promise((resolve) => {
    // Stays false unless "remove" is pressed, and then holds the promise of the removal. This
    // relies on onPress running before onWillClose.
    let isRemoved: boolean | Promise<boolean> = false;
    showAlert({
      title: translate('PriceAlertViewController.closeAlertMessage', { instrument: getInstrument(ticker)?.fullName ?? ticker }),
      buttons: [
        { text: translate('UIControls.remove'), style: 'destructive', onPress: () => (isRemoved = cancelPriceAlert(id)) },
        { text: translate('UIControls.cancel'), style: 'cancel' },
      ],
      // It may fire meanwhile.
      about: { subscribe: usePriceAlertsStore.subscribe, isThere: () => getPriceAlert(id) !== undefined },
      // Resolving with a promise makes the caller wait for its result, so the dialog may close
      // while the request still runs.
      onWillClose: () => resolve(isRemoved),
    });
  });

function confirmRemoval(title: string, remove: () => Promise<unknown>): void {
  showAlert({
    title,
    buttons: [
      { text: translate('UIControls.confirm'), style: 'destructive', onPress: remove },
      { text: translate('UIControls.cancel'), style: 'cancel' },
    ],
  });
}

/**
 * The count is that of the moment of asking. The alerts are gathered again once the customer
 * confirms.
 */
export const confirmDeletePriceAlertsForTicker = (ticker: string): void =>
  confirmRemoval(
    translate('price-alerts.remove-multiple.alert', {
      count: getPriceAlertsForTicker(ticker).length,
      instrument: getInstrument(ticker)?.fullName ?? ticker,
    }),
    () => deletePriceAlertsForTicker(ticker),
  );

export const confirmDeletePriceAlerts = (): void => confirmRemoval(translate('delete-price-alerts.confirmation'), deletePriceAlerts);
