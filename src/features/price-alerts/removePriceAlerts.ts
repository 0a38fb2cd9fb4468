import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { filterFalsy } from '@/core/util/collections';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useCancelPriceAlert, useDeletePriceAlerts, useDeletePriceAlertsForTicker } from './priceAlertEndpoints';
import { extractArePriceAlertPreferencesVisible, useGetPriceAlertPreferences } from './priceAlertPreferences';
import type { PriceAlert } from './priceAlertSchemas';
import { getAllPriceAlerts, getPriceAlert, getPriceAlertsForTicker, usePriceAlertsStore } from './priceAlertsStore';
import { volatilityPriceAlertsFlyout } from './volatilityPriceAlertsFlyout';

/** Who removes what the service made by itself may want none of that. */
export function maybeShowPriceAlertsVolatilitySettingsOnDelete(removed: readonly PriceAlert[]): void {
  const preferences = useGetPriceAlertPreferences.getData({});
  if (!extractArePriceAlertPreferencesVisible(preferences) || !preferences?.volatilityAlertsEnabled) return;
  if (!removed.some(({ isSystem }) => isSystem)) return;
  void volatilityPriceAlertsFlyout.open({
    showDescription: true,
    descriptionTranslationKey:
      removed.length > 1 ? 'price-alert.system.deleted-alerts-description' : 'price-alert.system.auto-alert-description',
  });
}

async function remove<Outcome extends Result<unknown, { handle: () => void }>>(
  alerts: readonly PriceAlert[],
  execute: () => Promise<Outcome>,
): Promise<Outcome> {
  const session = getSessionStamp();
  const result = await execute();
  if (!result.ok) result.error.handle();
  else if (isCurrentSession(session)) maybeShowPriceAlertsVolatilitySettingsOnDelete(alerts);
  return result;
}

export const cancelPriceAlert = (id: string) =>
  remove(filterFalsy([getPriceAlert(id)]), () => useCancelPriceAlert.execute({ path: { id } }));

export const deletePriceAlertsForTicker = (ticker: string) =>
  remove(getPriceAlertsForTicker(ticker), () => useDeletePriceAlertsForTicker.execute({ query: { ticker } }));

export const deletePriceAlerts = () =>
  remove(getAllPriceAlerts(), async () => {
    startGlobalLoader('with-mask');
    const result = await useDeletePriceAlerts.execute({});
    stopGlobalLoader('with-mask');
    return result;
  });

/** Answers whether the alert is gone. */
export const showCancelPriceAlertConfirmation = (id: string, ticker: string): Promise<boolean> =>
  new Promise((resolve) => {
    let isRemoved: boolean | Promise<boolean> = false;
    showAlert({
      title: translate('PriceAlertViewController.closeAlertMessage', { instrument: getInstrument(ticker)?.fullName ?? ticker }),
      buttons: [
        {
          text: translate('UIControls.remove'),
          style: 'destructive',
          onPress: () => (isRemoved = cancelPriceAlert(id).then(({ ok }) => ok)),
        },
        { text: translate('UIControls.cancel'), style: 'cancel' },
      ],
      // It may fire meanwhile.
      about: { subscribe: usePriceAlertsStore.subscribe, isThere: () => getPriceAlert(id) !== undefined },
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

export const confirmDeletePriceAlertsForTicker = (ticker: string): void =>
  confirmRemoval(
    translate('price-alerts.remove-multiple.alert', {
      count: getPriceAlertsForTicker(ticker).length,
      instrument: getInstrument(ticker)?.fullName ?? ticker,
    }),
    () => deletePriceAlertsForTicker(ticker),
  );

export const confirmDeletePriceAlerts = (): void => confirmRemoval(translate('delete-price-alerts.confirmation'), deletePriceAlerts);
