import { useEffect } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { useGroupedByDateSectionHeaderText } from '@/core/ui/components/dateSections';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText, getLineHeight } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ValueText } from '@/core/ui/ValueText';
import { EmptyListState } from '@/features/wallets/EmptyListState';
import { cardsCashbackDetailsScreen } from '../../cardsCashbackDetailsScreen';
import type { CardsCashback } from '../../cardSchemas';
import { useGetCardsAllCashbacks, useGetCardsCashbackSums, useGetCardsCashbackTerms } from '../../cardTransactionsEndpoints';
import { emptyScreen } from '../../dashboard/emptyScreen';
import { cardsCashbackLimitFlyout } from './cardsCashbackLimitFlyout';
import { CashbackHistoryItem, CashbackHistoryItemSkeleton } from './CashbackHistoryItem';

export const CashbackLimitButton = () => (
  <CoreButton.Icon
    icon="info"
    iconSize={24}
    onPress={cardsCashbackLimitFlyout.useOpen(() => ({ sourceUI: 'cards-cashback-history' }))}
    testID="cashback-limit-button"
  />
);

export function CardsCashbacksScreenContent() {
  const cashbacks = useGetCardsAllCashbacks({ query: {} });
  useDetailsOfNewest(useIsDetached() ? cashbacks.data : null);
  return (
    <CoreView flex={1}>
      <CashbackScreenSummary />
      <PaginatedEndpointSectionList
        endpoint={cashbacks}
        getSectionHeaderText={useGroupedByDateSectionHeaderText({ period: 'month', compareBy: 'timeCreated' })}
        ItemComponent={Item}
        LoadingStateComponent={Loading}
        EmptyStateComponent={NoCashbacks}
        onEndReachedThreshold={2}
        onRefresh={() => {
          useGetCardsCashbackSums.invalidate({});
          useGetCardsCashbackTerms.invalidate({});
        }}
        testID="cashbacks-list"
      />
    </CoreView>
  );
}

/** In the column beside the list. */
function useDetailsOfNewest(cashbacks: readonly CardsCashback[] | null): void {
  const openDetails = useBoundScreenOpener(cardsCashbackDetailsScreen.open);
  const openEmpty = useBoundScreenOpener(emptyScreen.open);
  const first = cashbacks?.[0]?.id;
  useEffect(() => {
    const options = { strategy: 'drill-no-duplicate', behaviour: 'fill' } as const;
    if (first !== undefined) void openDetails({ cashbackId: first }, options);
    else if (cashbacks) void openEmpty({}, options);
  }, [cashbacks, first, openDetails, openEmpty]);
}

export function CashbackScreenSummary() {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetCardsCashbackSums({});
  if (error && !data) return <Retry flex="unset" onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreView flexDirection="row" gap={10} paddingHorizontal={DefaultScrollViewPadding} paddingVertical={10}>
      <Sum title={t('label.this-month')} amount={data?.monthly} currencyCode={data?.currencyCode} testID="this-month-cashback-tile" />
      <Sum title={t('label.all-time')} amount={data?.allTime} currencyCode={data?.currencyCode} testID="all-time-cashback-tile" />
    </CoreView>
  );
}

type SumProps = { title: string; amount?: number; currencyCode?: string; testID: string };

const NoAmount = () => <CoreView height={getLineHeight('Subheading', 'compact')} />;

function Sum({ title, amount, currencyCode, testID }: SumProps) {
  const format = useCurrencyFormatter('precision-2', currencyCode);
  return (
    <CoreView flex={1} alignItems="center" gap={5} padding={15} borderRadius={20} backgroundColor="altBackground" testID={testID}>
      <CoreText.Caption color="text2" textAlign="center" lineHeight="compact">
        {title}
      </CoreText.Caption>
      <CoreAnimations.FadeInOut condition={amount !== undefined} FalseComponent={NoAmount}>
        <ValueText
          Text={CoreText.Subheading}
          lineHeight="compact"
          textAlign="center"
          monospacedDigits
          color={(amount ?? 0) > 0 ? 'positive' : 'text1'}
        >
          {amount === undefined ? undefined : format(amount)}
        </ValueText>
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}

function Item({ item }: { item: CardsCashback }) {
  const behaviour = useIsDetached() ? 'reset' : 'push';
  const open = useBoundScreenOpener(cardsCashbackDetailsScreen.open);
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding}>
      <CashbackHistoryItem
        cashback={item}
        selected={cardsCashbackDetailsScreen.useIsOpen({ cashbackId: item.id })}
        onPress={(cashbackId) => open({ cashbackId }, { behaviour })}
      />
    </CoreView>
  );
}

const Loading = () => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding}>
    {Array.from({ length: 8 }, (_, index) => (
      <CashbackHistoryItemSkeleton key={index} />
    ))}
  </CoreView>
);

const NoCashbacks = () => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={10}>
    <EmptyListState text={useTranslate()('cards.cashback.empty')} />
  </CoreView>
);
