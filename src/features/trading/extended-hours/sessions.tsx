import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { getMarketStatusColorName, getMarketStatusLocalizationKey } from '@/features/instruments/marketStatus';
import { MarketStatusIcon } from '@/features/instruments/MarketStatusIcon';
import type { ExchangeWorkingStatus } from '@/features/instruments/workingSchedules';

type ItemProps = Pick<CoreViewProps, 'marginLeft' | 'marginRight' | 'marginHorizontal'> & {
  state: ExchangeWorkingStatus;
  width: CoreViewProps['width'];
};

function LineItem({ state, width, ...gaps }: ItemProps) {
  return (
    <CoreView {...gaps} width={width} flexShrink={1} alignItems="center" justifyContent="flex-end" gap={5}>
      {state !== 'OPEN' && <MarketStatusIcon status={state} />}
      <CoreView alignSelf="stretch" height={4} borderRadius={2} backgroundColor={getMarketStatusColorName(state)} />
    </CoreView>
  );
}

/** The day of a market that is traded around the clock. */
export function LineChart() {
  return (
    <CoreView testID="extended-market-hours-info-flyout-line-chart">
      <CoreView position="absolute" left={0} right={0} bottom={0} height={4} borderRadius={2} backgroundColor="altBackground" />
      <CoreView flexDirection="row" justifyContent="center" alignItems="flex-end">
        <LineItem state="PRE_MARKET" width="22.92%" marginRight={1} />
        <LineItem state="OPEN" width="27.08%" marginHorizontal={1} />
        <LineItem state="AFTER_HOURS" width="16.66%" marginHorizontal={1} />
        <LineItem state="OVERNIGHT" width="33.34%" marginLeft={1} />
      </CoreView>
    </CoreView>
  );
}

export function SessionRow({ state, openDate, closeDate }: { state: ExchangeWorkingStatus; openDate: Date; closeDate: Date }) {
  const translate = useTranslate();
  const format = useDateFormatter('00:00', true);
  return (
    <CoreRow gap={5}>
      <MarketStatusIcon status={state} />
      <CoreText.Caption flex={1} color={getMarketStatusColorName(state)}>
        {translate(getMarketStatusLocalizationKey(state))}
      </CoreText.Caption>
      <CoreText.Caption color="text1" monospacedDigits>
        {`${format(openDate)} - ${format(closeDate)}`}
      </CoreText.Caption>
    </CoreRow>
  );
}
