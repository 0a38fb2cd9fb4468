import { useEffect, useState } from 'react';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { DeferInModal } from '@/core/layout/deferredRender';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TabView } from '@/core/ui/tabView/TabView';
import { useFadeInWithScrollOpacity } from '@/core/ui/useFadeInWithScrollOpacity';
import { useGetCardsLimits } from '../cardsEndpoints';
import { useGetCardsAtmWithdrawalTerms } from '../cardTransactionsEndpoints';
import type { CardLimitsParams, CardLimitsTab } from './cardLimitsScreen';
import { CardLimitsScreenTab } from './CardLimitsScreenTab';

const tabs: readonly CardLimitsTab[] = ['TRANSACTIONS', 'ATM_WITHDRAWALS', 'MONEY_TRANSFERS'];

const Tab = ({ route }: { route: { key: CardLimitsTab } }) => (
  <DeferInModal>
    <CardLimitsScreenTab tab={route.key} />
  </DeferInModal>
);

export function CardLimitsScreenContent({ activeTab, navigation }: ScreenProps<CardLimitsParams>) {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetCardsLimits({});
  const [index, setIndex] = useState(Math.max(0, tabs.indexOf(activeTab ?? 'TRANSACTIONS')));
  const { opacity, scrollViewProps, thresholdElementProps } = useFadeInWithScrollOpacity({ distanceToThreshold: 25 });
  // oxlint-disable-next-line react/exhaustive-deps -- once, for the header
  useEffect(() => navigation?.setParams({ title: { opacity } }), []);
  // There when the second tab is.
  useEffect(() => void useGetCardsAtmWithdrawalTerms.execute({}), []);
  return (
    <CoreScrollView {...scrollViewProps} contentContainerStyle={{ paddingBottom: 30 }} testID="card-limits-screen">
      <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={5} marginBottom={20}>
        <CoreText.Heading role="heading" lineHeight="compact">
          {t('cards.card-limits.title')}
        </CoreText.Heading>
        <CoreText.DescriptionLight color="text1" {...thresholdElementProps}>
          {t('cards.card-limits.description')}
        </CoreText.DescriptionLight>
      </CoreView>
      {error && !data ? (
        <Retry onRetry={refresh} isLoading={isLoading} />
      ) : (
        <TabView
          routes={tabs.map((key) => ({ key, tabLocalizationKey: `cards.card-limits.tab.${key}` satisfies TextKey }))}
          activeRouteIndex={index}
          onRouteIndexChange={setIndex}
          RouteComponent={Tab as never}
          tabBar="tags"
          tabBarTagsStroke
          testID="card-limits"
        />
      )}
    </CoreScrollView>
  );
}
