/*
 * Draws the settings for volatility alerts: a switch, and below it a choice of threshold for
 * accounts that are not CFD. Both parts take the loaded preferences as a prop and keep no state of
 * their own. A press calls a setter from priceAlertPreferences, and the rows show the new value
 * once the parent passes new preferences. The account's trading type picks the texts and decides
 * whether the threshold appears.
 */
import type { ComponentType } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingType } from '@/core/schemas/accountKinds';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { ListItem } from '@/core/ui/ListItem';
import { useAccountTradingType } from '@/store/customer/customer';
import { extractArePriceAlertPreferencesVisible, setPriceAlertThreshold, setVolatilityPriceAlertsEnabled } from './priceAlertPreferences';
import type { PriceAlertsPreferences } from './priceAlertSchemas';

/**
 * The parts below need preferences that exist; VolatilityPriceAlertsSettings checks for that
 * before it renders them.
 */
type Loaded = { preferences: PriceAlertsPreferences };

/**
 * The switch has no state of its own: selected mirrors the preferences, and a press asks for the
 * opposite of the value last rendered.
 */
export const VolatilityPriceAlertsSettingsEnabledSwitch = ({
  title,
  description,
  bottomSeparator,
  preferences: { volatilityAlertsEnabled },
}: Loaded & { title: string; description: string; bottomSeparator?: boolean }) => (
  <ListItem.Master
    title={title}
    description={description}
    switch
    selected={volatilityAlertsEnabled}
    onPress={() => void setVolatilityPriceAlertsEnabled(!volatilityAlertsEnabled)}
    bottomSeparator={bottomSeparator}
  />
);

/**
 * Offers the thresholds listed in the preferences, not a fixed set, and shows the current one at
 * the right of the row.
 */
export function VolatilityPriceAlertsSettingsThresholdSelector({ preferences: { threshold, predefinedThresholds } }: Loaded) {
  const translate = useTranslate();
  const format = usePercentFormatter('integer');
  const title = translate('settings.price-alerts.threshold.title');
  const onPress = selectableList.useOpen(() => ({
    title,
    items: predefinedThresholds.map((value) => ({ id: String(value), title: format(value) })),
    initialSelectedItemId: String(threshold),
    insertInitialSelectedItemAtTop: false,
    // Items are identified by strings, so the number goes out through String and comes back
    // through Number. A threshold of 0.05 travels as "0.05" and returns as 0.05.
    onItemSelect: (id) => void setPriceAlertThreshold(Number(id)),
  }));
  return <ListItem.RightArrow title={title} rightText={format(threshold)} onPress={onPress} />;
}

const texts = {
  CFD: ['settings.price-alerts.volatility.CFD.title', 'settings.price-alerts.volatility.CFD.description'],
  CRYPTO: ['settings.price-alerts.volatility.CFD.title', 'settings.price-alerts.volatility.CRYPTO.description'],
  other: ['settings.price-alerts.volatility.title', 'settings.price-alerts.volatility.description'],
} as const;

/**
 * An account whose type is not known yet, or is neither CFD nor CRYPTO, gets the general texts.
 */
const getTexts = (tradingType: TradingType | undefined) => texts[tradingType === 'CFD' || tradingType === 'CRYPTO' ? tradingType : 'other'];

/** Whether the service may watch what the customer looks at, and from which change on it tells. */
export function VolatilityPriceAlertsSettings({
  preferences,
  BottomSeparator,
}: {
  preferences: PriceAlertsPreferences | null | undefined;
  BottomSeparator?: ComponentType;
}) {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  // Comes after the hooks, which have to run in the same order on each render. Without preferences
  // the BottomSeparator is left out as well, so no stray line remains.
  if (!preferences || !extractArePriceAlertPreferencesVisible(preferences)) return null;
  const [title, description] = getTexts(tradingType);
  // Also true while the trading type is undefined. The same flag draws the separator under the
  // switch, which is needed only when the selector follows.
  const hasThreshold = tradingType !== 'CFD';
  return (
    <>
      <VolatilityPriceAlertsSettingsEnabledSwitch
        title={translate(title)}
        description={translate(description)}
        preferences={preferences}
        bottomSeparator={hasThreshold}
      />
      {hasThreshold && <VolatilityPriceAlertsSettingsThresholdSelector preferences={preferences} />}
      {BottomSeparator && <BottomSeparator />}
    </>
  );
}
