import type { ReactNode } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Missing } from '@/core/ui/components/Missing';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { useTitleScroll } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ScrollMask, ScrollMaskDefaultScrollContentContainerStyle } from '@/core/ui/ScrollMask';
import { BrokerItem } from '../brokers/BrokerItem';
import {
  PortfolioCashAssetItem,
  PortfolioTransferInstrumentAssetItem,
  type TransferAsset,
  getAssetKey,
  usePortfolioTransferAssetsSorted,
} from '../details/assets';
import { useGetPortfolioTransferDetails, useGetPortfolioTransfers } from '../transferEndpoints';
import type { IsaPortfolioTransferSubscription, PortfolioTransfer } from '../transferRecords';
import { CancelPortfolioTransferButton } from './cancelTransfer';
import { outgoingPortfolioTransferIntroScreen } from './outgoingTransferScreens';

/** Nothing for a transfer that comes in. */
export function useOutgoingPortfolioTransfer(transferId: number | undefined): PortfolioTransfer | undefined {
  const { data } = useGetPortfolioTransfers({});
  return data?.find(({ id, direction }) => id === transferId && direction === 'OUT');
}

type SubscriptionsProps = Partial<Record<'currentIsaTaxYear' | 'previousIsaTaxYears', IsaPortfolioTransferSubscription | null>>;

/** How much of each year's ISA money leaves. */
export function Subscriptions({ currentIsaTaxYear, previousIsaTaxYears }: SubscriptionsProps) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision', 'auto');
  const rows = [
    { label: translate('label.current-tax-year'), subscription: currentIsaTaxYear },
    { label: translate('label.previous-tax-years'), subscription: previousIsaTaxYears },
  ].flatMap(({ label, subscription }) => (subscription ? [{ label, ...subscription }] : []));
  if (rows.length === 0) return null;
  const hasAmounts = rows.some(({ type }) => type === 'PARTIAL');
  return (
    <CoreView>
      <GroupHeader title={translate('label.subscriptions-to-transfer')} bottomSeparator />
      {rows.map(({ label, type, amount }, index) => {
        const text = translate(type === 'FULL' ? 'label.full' : 'label.partial');
        return (
          <KeyValueItem.Horizontal
            key={label}
            marginHorizontal={DefaultScrollViewPadding}
            keyText={label}
            valueText={hasAmounts && amount !== undefined ? `${text} (${format(amount)})` : text}
            bottomSeparator={index < rows.length - 1}
          />
        );
      })}
    </CoreView>
  );
}

type HeaderProps = { title: string; transfer: PortfolioTransfer; children?: ReactNode };

/** To whom it goes. */
export function ListHeader({ title, transfer: { externalBroker }, children }: HeaderProps) {
  const translate = useTranslate();
  return (
    <CoreView>
      <GroupHeader size="xl" multilineTitle title={title} description={translate('portfolio-transfer.out.details.description')} />
      <GroupHeader title={translate('label.transferring-to')} bottomSeparator />
      <BrokerItem name={externalBroker.prettyName} resourcesKey={externalBroker.resourcesKey} bottomSeparator />
      {children}
      <GroupHeader title={translate('portfolio-transfer.out.details.assets')} />
    </CoreView>
  );
}

type FooterProps = Pick<CoreViewProps, MarginKey> & { transferId: number; onNextPress: CoreViewProps['onPress']; isNextLoading: boolean };

export function OutgoingPortfolioTransferFooterButtons({ transferId, onNextPress, isNextLoading, ...margins }: FooterProps) {
  const translate = useTranslate();
  return (
    <CoreView gap={10} width="100%" maxWidth={480} alignSelf="center" {...margins}>
      <CoreButton.Primary text={translate('UIControls.next')} onPress={onNextPress} loading={isNextLoading} testID="transfer-next" />
      <CancelPortfolioTransferButton transferId={transferId} onSuccess={outgoingPortfolioTransferIntroScreen.closeAllModals} />
    </CoreView>
  );
}

const renderAsset = ({ item }: { item: TransferAsset }) =>
  item.type === 'cash' ? <PortfolioCashAssetItem asset={item} /> : <PortfolioTransferInstrumentAssetItem asset={item} />;

type ListProps = {
  transferId: number;
  /** Above what leaves. */
  renderHeader: (transfer: PortfolioTransfer) => ReactNode;
  onNextPress: CoreViewProps['onPress'];
  isNextLoading?: boolean;
};

/** All that leaves, before the customer goes on to the form. */
export function OutgoingTransferDetailsList({ transferId, renderHeader, onNextPress, isNextLoading = false }: ListProps) {
  const translate = useTranslate();
  const onScroll = useTitleScroll();
  const transfers = useGetPortfolioTransfers({});
  const details = useGetPortfolioTransferDetails({ path: { id: transferId } });
  const transfer = useOutgoingPortfolioTransfer(transferId);
  const assets = usePortfolioTransferAssetsSorted(details.data);
  if (!transfer || !details.data) {
    const message = transfers.data && !transfer ? translate('portfolio-transfer.error.ended.title') : undefined;
    return <Missing of={[transfers, details]} message={message} />;
  }
  return (
    <CoreView flex={1}>
      <CoreFlatList
        data={assets}
        renderItem={renderAsset}
        keyExtractor={getAssetKey}
        getItemType={({ type }) => type}
        onScroll={onScroll}
        ListHeaderComponent={<>{renderHeader(transfer)}</>}
        contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle}
      />
      <ScrollMask paddingHorizontal={DefaultScrollViewPadding}>
        <OutgoingPortfolioTransferFooterButtons transferId={transferId} onNextPress={onNextPress} isNextLoading={isNextLoading} />
      </ScrollMask>
    </CoreView>
  );
}
