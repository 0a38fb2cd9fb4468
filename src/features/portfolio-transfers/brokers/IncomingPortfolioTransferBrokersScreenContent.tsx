import { useMemo, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { PageTitle, useTitleScroll } from '@/core/ui/pages/pageTitle';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { fold } from '@/core/util/text';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { useAccountTradingType } from '@/store/customer/customer';
import { acknowledgeIncomingPortfolioTransferRequestRequiredWarning } from '../incoming/confirmations';
import { useIncomingPortfolioTransferInitialStepEffect } from '../incoming/flowStart';
import { useFinishIncomingPortfolioTransfer } from '../incoming/submission';
import { useGetPortfolioTransferBrokers } from '../incomingTransferEndpoints';
import { setSelectedBroker } from '../incomingTransferFlow';
import { incomingPortfolioTransferAccountInfoScreen } from '../incomingTransferScreens';
import { getEarlierSubmissionStanding } from '../signature/sendSigned';
import type { PortfolioTransferBroker } from '../transferRecords';
import { BrokerItem } from './BrokerItem';
import { getCanTransferInto } from './brokerSettings';

export function IncomingPortfolioTransferBrokersScreenContent({ sourceUI }: { sourceUI?: string }) {
  useIncomingPortfolioTransferInitialStepEffect(sourceUI);
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const onScroll = useTitleScroll();
  const [query, setQuery] = useState('');
  const { data: brokers, isLoading, isLoadingWithNoData, refresh } = useGetPortfolioTransferBrokers({});
  const wanted = query.trim();
  const found = useMemo(
    () =>
      (brokers ?? [])
        .filter(({ prettyName }) => fold(prettyName).includes(fold(wanted)))
        .toSorted((a, b) => a.prettyName.localeCompare(b.prettyName)),
    [brokers, wanted],
  );
  const finish = useFinishIncomingPortfolioTransfer();
  const tradingType = useAccountTradingType() ?? 'UNKNOWN';
  const choose = useOneAtATime(async (broker: PortfolioTransferBroker) => {
    if (!getCanTransferInto(broker, tradingType)) {
      return infoFlyout.open({
        title: translate('portfolio-transfer.incoming.brokers.not-offered.title', { broker: broker.prettyName }),
        text: translate('portfolio-transfer.incoming.brokers.not-offered.description', { account: translate(`Account.${tradingType}`) }),
      });
    }
    if (!(await acknowledgeIncomingPortfolioTransferRequestRequiredWarning(broker))) return;
    setSelectedBroker(broker);
    // Nobody may have heard of one that was sent before the app ended. What follows is another.
    const earlier = await getEarlierSubmissionStanding();
    if (earlier === 'arrived') await finish();
    else if (earlier) await incomingPortfolioTransferAccountInfoScreen.open();
  });
  const renderBroker = useMemo(
    () =>
      ({ item }: { item: PortfolioTransferBroker }) => (
        <BrokerItem
          name={item.prettyName}
          resourcesKey={item.resourcesKey}
          highlightedNamePart={wanted}
          onPress={() => choose(item)}
          bottomSeparator
        />
      ),
    [wanted, choose],
  );
  if (isLoadingWithNoData) return <Loader />;
  if (!brokers) return <Retry isLoading={isLoading} onRetry={refresh} />;
  return (
    <CoreFlatList
      data={found}
      searchedBy={wanted}
      renderItem={renderBroker}
      keyExtractor={({ id }) => String(id)}
      onScroll={onScroll}
      ListHeaderComponent={
        <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={10} gap={20}>
          <PageTitle>{translate('portfolio-transfer.incoming.brokers.title')}</PageTitle>
          <SearchBar
            takesKeys
            query={query}
            onQueryChanged={setQuery}
            foundCount={found.length}
            placeholder={translate('portfolio-transfer.incoming.brokers.search')}
            testID="broker-search"
          />
        </CoreView>
      }
      ListFooterComponent={
        <CoreRow justifyContent="space-between" gap={12} padding={DefaultScrollViewPadding}>
          <CoreText.DescriptionLight flexShrink={1}>{translate('portfolio-transfer.incoming.brokers.missing')}</CoreText.DescriptionLight>
          <CoreButton.SecondaryTiny
            text={translate('portfolio-transfer.incoming.brokers.ask')}
            onPress={() => openSupportChatConversationsScreen('portfolio-transfer-brokers')}
          />
        </CoreRow>
      }
    />
  );
}
