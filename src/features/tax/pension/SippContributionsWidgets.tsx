/*
 * Shows the pension contributions of the tax year: a total with the monthly chart, tiles for
 * deposits and tax relief, and a breakdown while some relief is pending. One query feeds all of
 * it, and the tiles show their loading state until its data is there. The two coloured tiles serve
 * as the chart's legend, so their colours have to match those of the bars.
 */
import { useMemo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import type { ColorCode } from '@/core/ui/palettes';
import { Retry } from '@/core/ui/Retry';
import { useColors } from '@/core/ui/theme';
import { Widget } from '@/core/ui/Widget';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { SippContributionsMonthlyBreakdownChart } from './SippContributionsMonthlyBreakdownChart';

/**
 * An undefined amount means that it still loads, whereas 0 is shown as an amount. Without a color
 * the tile has no dot.
 */
type TileProps = { title: string; amount: number | undefined; color?: ColorCode; testID: string };

function Tile({ title, amount, color, testID }: TileProps) {
  const { altBackground } = useColors();
  const format = useAccountCurrencyFormatter('precision-2');
  // The chart's legend
  const Indicator = useMemo(
    () => color && (() => <CoreView width={8} height={8} marginTop={4} borderRadius={4} backgroundColor={color} alignSelf="flex-start" />),
    [color],
  );
  // The 0 merely gives the formatter a number while the amount is missing; the loading flag is set
  // at the same time.
  return (
    <Widget.KeyValueTile
      title={title}
      description={format(amount ?? 0)}
      loading={amount === undefined}
      backgroundColor={altBackground}
      AdditionalContent={Indicator || undefined}
      testID={testID}
    />
  );
}

/** What went into the pension this tax year, and what the state adds to it. */
export function SippContributionsWidgets() {
  const translate = useTranslate();
  const { altBackground, positive, dusk } = useColors();
  const format = useAccountCurrencyFormatter('precision-2');
  const { data, isLoading, isLoadingWithNoData, refresh } = useGetSippContributions({});
  const months = data?.monthlyBreakdown;
  // The tile takes a component, not an element. A new function in each render would be a new
  // component type to React, which would mount the chart anew and lose its measured size; the memo
  // keeps it until the months change.
  const Chart = useMemo(() => months && (() => <SippContributionsMonthlyBreakdownChart data={months} />), [months]);
  // Stands after the hooks, which must run in each render. Data from before outlives a failed
  // refresh.
  if (!data && !isLoadingWithNoData) return <Retry flex="unset" height={210} isLoading={isLoading} onRetry={refresh} />;

  // Both a missing reason and 'NONE' mean no restriction, and keep the text collapsed.
  const reason = data?.contributionRestrictionReason;
  // Can be true only when there is data, which is why the breakdown below reads from it without a
  // check. A pending amount of 0 hides that part.
  const hasPending = !!data?.pendingTaxRelief;
  // If the translation is empty, the header gets neither the icon nor the press handler.
  const infoUrl = translate(['sipp.tax-relief.info-url']);
  // The total counts relief that was received, while the tax relief tile adds what is pending.
  // With 800 deposited, 150 received and 50 pending, the total is 950, the relief tile says 200,
  // and the breakdown shows 150 and 50.
  return (
    <>
      <CoreAnimations.Collapsible collapsed={!reason || reason === 'NONE'}>
        <CoreText.FinePrint color="text2" marginBottom={10} testID="sipp-restriction">
          {reason && reason !== 'NONE' ? translate(`sipp.allowance.restriction.${reason}`) : ''}
        </CoreText.FinePrint>
      </CoreAnimations.Collapsible>
      <CoreView flexDirection="row" gap={10} minHeight={190}>
        <CoreView flex={1}>
          <Widget.KeyValueTile
            title={translate('sipp.contributions.this-year')}
            description={data ? format(data.depositedAmount + data.receivedTaxRelief) : undefined}
            loading={!data}
            backgroundColor={altBackground}
            AdditionalContent={Chart}
            alignAdditionalContent="bottom"
            testID="sipp-contributions-total"
          />
        </CoreView>
        <CoreView flex={1} gap={10}>
          <Tile
            title={translate('label.deposits')}
            amount={data?.depositedAmount}
            color={positive}
            testID="sipp-contributions-deposits-amount"
          />
          <Tile
            title={translate('sipp.contributions.tax-relief')}
            amount={data ? data.receivedTaxRelief + data.pendingTaxRelief : undefined}
            color={dusk}
            testID="sipp-contributions-tax-relief-amount"
          />
        </CoreView>
      </CoreView>
      <CoreAnimations.Collapsible collapsed={!hasPending}>
        {hasPending && (
          <>
            <GroupHeader
              title={translate('sipp.tax-relief.title')}
              description={translate('sipp.tax-relief.description')}
              marginTop={10}
              disableLeftTitleSpacing
              disableRightTitleSpacing
              {...(infoUrl && { titleIcon: 'info-small', onTitlePress: () => openUrlInBrowser(infoUrl) })}
            />
            <CoreView flexDirection="row" gap={10}>
              <CoreView flex={1}>
                <Tile title={translate('label.received')} amount={data.receivedTaxRelief} testID="top-up-received-tax-relief" />
              </CoreView>
              <CoreView flex={1}>
                <Tile title={translate('label.pending')} amount={data.pendingTaxRelief} testID="top-up-pending-tax-relief" />
              </CoreView>
            </CoreView>
          </>
        )}
      </CoreAnimations.Collapsible>
    </>
  );
}
