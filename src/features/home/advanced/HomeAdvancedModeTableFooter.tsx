/*
 * Draws the strip below the advanced home table, with tab buttons on the left and account figures
 * on the right. A tab button takes its icon, visibility and press handler from its entry in
 * HomeAdvancedModeTableTabs, while the chosen tab itself is kept in a store. Which figures appear
 * depends on the account's trading type, and how they are laid out on the container's width.
 * Amounts pass through useShow or useShowResult, whose functions return a text and a colour to be
 * spread into one common component.
 */
import { type ComponentType, useEffect } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTellThatValueIsBelow } from '@/core/layout/appHeader';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { HomeAdvancedModeTableTab } from '@/core/schemas/homeAdvancedMode';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { Paint } from '@/core/ui/palettes';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { CfdMarginHealth } from '@/features/cfd-trading/CfdMarginHealth';
import { usePotItems } from '@/features/wallets/potItems';
import {
  useCashPpl,
  useCashToInvest,
  useEquityFundsReservedForOrders,
  useCashTotal,
  useCfdFreeFunds,
  useCfdMargin,
  useCfdMarginIndicator,
  useEquityPortfolioValue,
  useEquitySpendingPotFreeFunds,
} from '@/store/account/cash';
import { useAccountTradingType } from '@/store/customer/customer';
import { AdvancedHomeTableFooterHeight } from '@/store/customer/homeLayouts';
import { HomeModeButton } from '../layout/HomeModeButton';
import {
  HomeAdvancedModeTableTabs,
  HomeAdvancedModeTableTabsOrder,
  useHomeAdvancedModeTableTabsStore,
} from '../tables/homeAdvancedModeTableTabs';

/**
 * Handed on by both forms of the margin indicator, so that changing from bar to circle doesn't
 * change the source they name.
 */
const sourceUI = 'home-screen-advanced-mode';

/** What stands below the table: which one it is, and what the account is made of. */
export function HomeAdvancedModeTableFooter() {
  // The inset goes into the height and again into the bottom padding, so the room left for tabs
  // and figures stays the same: an inset of 20 makes the row 20 taller and pads those 20 away.
  const { bottom } = useContainerSafeAreaInsets();
  return (
    <CoreRow
      height={AdvancedHomeTableFooterHeight + bottom}
      paddingBottom={bottom}
      justifyContent="space-between"
      testID="home-advanced-mode-table-footer"
    >
      <HomeAdvancedModeTableTabsContainer />
      <HomeAdvancedModeTableFooterAccountValues />
    </CoreRow>
  );
}

export const HomeAdvancedModeTableTabsContainer = () => (
  <CoreRow marginLeft={5} role="tablist">
    {HomeAdvancedModeTableTabsOrder.map((id) => (
      <HomeAdvancedModeTableTabButton key={id} id={id} marginHorizontal={5} />
    ))}
  </CoreRow>
);

export function HomeAdvancedModeTableTabButton({ id, marginHorizontal }: { id: HomeAdvancedModeTableTab; marginHorizontal: number }) {
  // These hooks belong to the entry for this id, so the id mustn't change during a button's life.
  // The list secures that by using the id as key.
  const { iconName, iconSize, useIsVisible, useIsSelected, useOnPress } = HomeAdvancedModeTableTabs[id];
  const colors = useColors();
  const translate = useTranslate();
  const isVisible = useIsVisible();
  const isSelected = useIsSelected();
  const onPress = useOnPress();
  // Read straight from the store, apart from the entry's own useIsSelected, because the effect
  // below has to know what is stored even when this tab can't be shown.
  const isChosen = useHomeAdvancedModeTableTabsStore(({ selectedTab }) => selectedTab === id);
  // Also when it was chosen in another account, or before the app was closed.
  useEffect(() => {
    // A button whose tab is hidden is still mounted, and it is the one that corrects the store:
    // with 'pies' stored and no pies tab in this account, the pies button sets 'open-positions'.
    if (isChosen && !isVisible) useHomeAdvancedModeTableTabsStore.getState().setSelectedTab('open-positions');
  }, [isChosen, isVisible]);
  // Has to come after the hooks. Returning earlier would change their number between renders, and
  // would keep the effect of a hidden tab from running.
  if (!isVisible) return null;
  const Button = isSelected ? CoreButton.OutlinedTiny : CoreButton.Icon;
  return (
    <Button
      squared
      width={40}
      height={40}
      icon={iconName}
      iconSize={iconSize}
      marginHorizontal={marginHorizontal}
      backgroundColor={isSelected ? colors.highlightBrand : colors.mainBackground}
      borderColor={isSelected ? colors.brand : undefined}
      iconColor={isSelected ? colors.brand : colors.icon}
      role="tab"
      aria-selected={isSelected}
      aria-label={translate(`home.table.${id}`)}
      onPress={onPress}
      testID={`home-table-tab-${id}`}
    />
  );
}

/**
 * What a replacement for the value's text receives: the finished text and its colour, not the
 * number.
 */
type ValueProps = { value: string; valueColor: Paint };
type AccountValueProps = ValueProps & {
  label: string;
  ValueComponent?: ComponentType<ValueProps>;
  /** The label above the value. */
  column?: boolean;
  marginRight?: number;
  testID?: string;
};

const DefaultValue = ({ value, valueColor }: ValueProps) => (
  <CoreText.DescriptionStrong plain monospacedDigits lineHeight="compact" numberOfLines={1} color={valueColor}>
    {value}
  </CoreText.DescriptionStrong>
);

/**
 * Without column the label stands beside the value, centred and 10 apart. With it the two are
 * stacked without a gap and aligned to the right.
 */
export function HomeAdvancedModeTableFooterAccountValue({
  label,
  value,
  valueColor,
  ValueComponent = DefaultValue,
  column,
  marginRight,
  testID,
}: AccountValueProps) {
  return (
    <CoreView
      flexDirection={column ? 'column' : 'row'}
      alignItems={column ? 'flex-end' : 'center'}
      gap={column ? 0 : 10}
      marginRight={marginRight}
      testID={testID}
    >
      <CoreText.Caption lineHeight="compact" numberOfLines={1} color="text2">
        {label}
      </CoreText.Caption>
      <ValueComponent value={value} valueColor={valueColor} />
    </CoreView>
  );
}

export const HomeAdvancedModeTableFooterMarginHealth = ({ compact }: { compact: boolean }) => (
  <CoreView marginRight={15}>
    {compact ? <CfdMarginHealth.Circle size={40} sourceUI={sourceUI} /> : <CfdMarginHealth.Bar width={220} sourceUI={sourceUI} />}
  </CoreView>
);

/** @public */
export function useCfdFormattedMarginIndicator(): string | undefined {
  // The indicator counts in hundredths, and the formatter gets a fraction: 45 goes in as 0.45. A
  // missing indicator stays undefined, so that callers can tell it from zero.
  const format = usePercentFormatter('integer');
  const indicator = useCfdMarginIndicator();
  return indicator === undefined ? undefined : format(indicator / 100);
}

/** From here on labels stand beside their values. */
const WIDE = 1150;

/** The figures without a sign add up to the account's value. */
export function HomeAdvancedModeTableFooterAccountValues() {
  // Measured on the container, not the window. At 1149 labels stand above their values with
  // margins of 15, at 1150 beside them with margins of 25.
  const { width } = useContainerDimensions();
  const isNarrow = width < WIDE;
  // Anything but 'CFD' gets the asset figures. The two sets are separate components, so the hooks
  // of one don't run while the other is shown.
  const isCfd = useAccountTradingType() === 'CFD';
  const layout = { column: isNarrow, marginRight: isNarrow ? 15 : 25 };
  return (
    <CoreRow justifyContent="flex-end" flexShrink={1} paddingRight={15}>
      {isCfd ? <CfdValues {...layout} /> : <AssetValues {...layout} />}
      <HomeModeButton />
    </CoreRow>
  );
}

type Layout = Pick<AccountValueProps, 'column' | 'marginRight'>;

/**
 * The returned function is no hook itself, so it may be called under a condition, as is done for
 * the funds in orders. A missing amount becomes a dash, while zero is formatted like any other
 * number.
 */
function useShow() {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  return (value: number | undefined) => ({ value: value === undefined ? '–' : format(value), valueColor: 'text1' as const });
}

/**
 * Like useShow, but with a sign on gains and losses, which marks the figure as one that isn't part
 * of the sum. A missing result is shown as a dash in the colour that zero would have.
 */
function useShowResult() {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  return (value: number | undefined) => ({
    value: value === undefined ? '–' : format(value),
    valueColor: getThemeColorNameForNumber(value ?? 0, 2, 'text1'),
  });
}

function AssetValues(layout: Layout) {
  const translate = useTranslate();
  const show = useShow();
  const showResult = useShowResult();
  const isInvest = useAccountTradingType() === 'EQUITY';
  // usePotItems stands before the trading type in this condition so that it is called at every
  // render. The other way round, a hook would be skipped for some accounts.
  const hasCard = usePotItems().data.includes('spending') && isInvest;
  // Read ahead of the JSX because its figure is conditional, and the hook mustn't be. Both
  // undefined and 0 leave the figure out.
  const reserved = useEquityFundsReservedForOrders();
  const Value = HomeAdvancedModeTableFooterAccountValue;
  // Cash and card go together: with a card useCashToInvest gets false and the card's free funds
  // follow as a figure of their own, without one it gets true and no card figure appears.
  return (
    <>
      <Value {...layout} {...show(useEquityPortfolioValue())} label={translate('UIControls.investments')} testID="footer-investments" />
      <Value {...layout} {...showResult(useCashPpl())} label={translate('home.result-of-holdings')} testID="footer-result" />
      <Value {...layout} {...show(useCashToInvest(!hasCard))} label={translate('label.cash')} testID="footer-cash" />
      {!!reserved && <Value {...layout} {...show(reserved)} label={translate('home.widget.in-orders')} testID="footer-in-orders" />}
      {hasCard && <CardValue {...layout} />}
    </>
  );
}

/**
 * A component of its own, so that its hooks run just while there is a card to show.
 */
const CardValue = (layout: Layout) => (
  <HomeAdvancedModeTableFooterAccountValue
    {...layout}
    {...useShow()(useEquitySpendingPotFreeFunds())}
    label={useTranslate()('home.widget.card')}
    testID="footer-card"
  />
);

function CfdValues(layout: Layout) {
  const translate = useTranslate();
  const show = useShow();
  const showResult = useShowResult();
  const Value = HomeAdvancedModeTableFooterAccountValue;
  // Tells the app header that the account's value stands down here. AssetValues makes no such
  // call: it shows the parts, and no total.
  useTellThatValueIsBelow(true);
  return (
    <>
      <HomeAdvancedModeTableFooterMarginHealth compact={layout.column === true} />
      <Value {...layout} {...show(useCashTotal())} label={translate('Account.value')} testID="footer-total" />
      <Value {...layout} {...showResult(useCashPpl())} label={translate('UIControls.resultNoColon')} testID="footer-result" />
      <Value {...layout} {...show(useCfdFreeFunds())} label={translate('label.free-funds')} testID="footer-free-funds" />
      <Value {...layout} {...show(useCfdMargin())} label={translate('label.total-margin')} testID="footer-margin" />
    </>
  );
}
