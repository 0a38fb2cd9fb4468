import { useMemo } from 'react';
import { openDocument } from '@/core/documents/openDocument';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ok } from '@/core/util/result';
import { useAccountTradingType } from '@/store/customer/customer';
import { BrokerAvatar } from '../brokers/BrokerItem';
import { CancelPortfolioTransferButton } from '../outgoing/cancelTransfer';
import { useOnAcceptConsent, useOpenSubmitted } from '../outgoing/useOnAcceptConsent';
import { PortfolioTransferPdfFormScreenFooter } from '../signature/PortfolioTransferPdfFormScreenFooter';
import { useGetPortfolioTransferDetails } from '../transferEndpoints';
import type { PortfolioTransfer, PortfolioTransferStatus } from '../transferRecords';
import { portfolioTransferInstrumentDetailsScreen } from '../transferScreens';
import {
  PortfolioCashAssetItem,
  PortfolioTransferInstrumentAssetItem,
  type TransferAsset,
  getAssetKey,
  usePortfolioTransferAssetsSorted,
} from './assets';
import { openPortfolioTransferDetails } from './openTransfer';
import { StepComponent } from './StepComponent';
import { getMovedShare, getTransferSteps } from './transferSteps';
import { useTransferState } from './useTransferState';

/** Until anything moves. */
const cancellable: readonly PortfolioTransferStatus[] = ['PENDING_CONSENT', 'PENDING', 'IN_QUEUE', 'IN_COMMUNICATION'];

type Props = { transfer: PortfolioTransfer; sourceUI: string };

type ConsentProps = Props & { isFormLoaded: boolean; openSubmitted: ReturnType<typeof useOpenSubmitted> };

/** Keeps its place above a form that lies over the flow. */
function ConsentFooter({ transfer: { id, direction }, sourceUI, isFormLoaded, openSubmitted }: ConsentProps) {
  const translate = useTranslate();
  const accept = useOnAcceptConsent({ transferId: id, sourceUI, direction, openSubmitted });
  const consequence = translate('portfolio-transfer.incoming.consequence');
  return <PortfolioTransferPdfFormScreenFooter isFormLoaded={isFormLoaded} consequence={consequence} onSigned={accept} />;
}

/** The sentence leads, the bar repeats it. */
function Headline({ transfer }: { transfer: PortfolioTransfer }) {
  const translate = useTranslate();
  const state = useTransferState(transfer);
  const formatDate = useDateFormatter('1 January 1970');
  const tradingType = useAccountTradingType();
  const { direction, externalBroker, dateCreatedTimestamp, assetsCount, transferredAssetsCount } = transfer;
  const since = translate(direction === 'IN' ? 'portfolio-transfer.into-since' : 'portfolio-transfer.out-of-since', {
    account: translate(`Account.${tradingType ?? 'UNKNOWN'}`),
    date: formatDate(new Date(dateCreatedTimestamp)),
  });
  return (
    <CoreView padding={DefaultScrollViewPadding} gap={16}>
      <CoreRow gap={12}>
        <BrokerAvatar resourcesKey={externalBroker.resourcesKey} fallbackString={externalBroker.prettyName} size={40} />
        <CoreView flex={1} gap={2}>
          <CoreText.ContentRegular plain lineHeight="compact" numberOfLines={2}>
            {externalBroker.prettyName}
          </CoreText.ContentRegular>
          <CoreText.Caption color="text2">{since}</CoreText.Caption>
        </CoreView>
      </CoreRow>
      <CoreText.Heading role="heading" lineHeight="compact" testID="transfer-headline">
        {state}
      </CoreText.Heading>
      {direction === 'IN' && assetsCount > 0 && (
        <ProgressBar
          progress={(100 * (transferredAssetsCount ?? 0)) / assetsCount}
          progressColor="positive"
          backgroundColor="stroke"
          aria-label={state}
        />
      )}
    </CoreView>
  );
}

function Steps({ transfer, sourceUI }: Props) {
  const translate = useTranslate();
  const payload = { path: { id: transfer.id } };
  const { data: details, error, isLoading, refresh } = useGetPortfolioTransferDetails(payload);
  const steps = useMemo(() => getTransferSteps(transfer, details ?? undefined), [transfer, details]);
  const openSubmitted = useOpenSubmitted();
  const isToBeSigned = transfer.status === 'PENDING_CONSENT';
  const openForm = async () => {
    // Who lets somebody else have it goes through all that comes before the signature.
    if (isToBeSigned && transfer.direction === 'OUT') return openPortfolioTransferDetails(transfer, sourceUI);
    // It may have been drawn up since.
    const answer = details?.formUrl ? ok(details) : await useGetPortfolioTransferDetails.execute(payload, { staleAfterMs: 0 });
    if (!answer.ok) return answer.error.handle();
    const url = answer.data.formUrl;
    if (!url) return showAlert(translate('portfolio-transfer.form.missing'));
    const renderFooter = (isFormLoaded: boolean) => <ConsentFooter {...{ transfer, sourceUI, isFormLoaded, openSubmitted }} />;
    openDocument({
      type: 'webview',
      url,
      title: translate('portfolio-transfer.form.title'),
      // Also where the signature is late.
      renderFooter: isToBeSigned ? renderFooter : undefined,
    });
  };
  return (
    <CoreView>
      {steps.map((step, index) => (
        <StepComponent
          key={step.status}
          step={step}
          direction={transfer.direction}
          isJoinedAbove={index > 0 && step.accessoryStatus !== 'empty'}
          isJoinedBelow={index < steps.length - 1 && steps[index + 1]!.accessoryStatus !== 'empty'}
          onBottomButtonPress={openForm}
        />
      ))}
      {error && !details && <Retry flex="unset" padding={DefaultScrollViewPadding} isLoading={isLoading} onRetry={refresh} />}
    </CoreView>
  );
}

/** How far a transfer is, and all that moves with it. */
export function PortfolioTransferDetailsOverviewTab({ transfer, sourceUI }: Props) {
  const translate = useTranslate();
  const { id, status, direction } = transfer;
  const hasFailed = (status === 'REJECTED' || status === 'CANCELLED') && getMovedShare(transfer) !== 'part';
  const { data: details } = useGetPortfolioTransferDetails({ path: { id } });
  const assets = usePortfolioTransferAssetsSorted(details);
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  const renderItem = useMemo(() => {
    // What was paid counts where the holding arrives.
    const open =
      direction === 'IN' && !hasFailed
        ? (ticker: string) => portfolioTransferInstrumentDetailsScreen.open({ transferId: id, ticker })
        : undefined;
    return ({ item }: { item: TransferAsset }) =>
      item.type === 'cash' ? <PortfolioCashAssetItem asset={item} /> : <PortfolioTransferInstrumentAssetItem asset={item} onPress={open} />;
  }, [id, direction, hasFailed]);
  return (
    <CoreFlatList
      data={assets}
      renderItem={renderItem}
      keyExtractor={getAssetKey}
      getItemType={({ type }) => type}
      contentContainerStyle={{ flexGrow: 1 }}
      ListHeaderComponent={
        <>
          <Headline transfer={transfer} />
          <Steps transfer={transfer} sourceUI={sourceUI} />
          {assets.length > 0 && <GroupHeader title={translate('portfolio-transfer.what-moves')} marginTop={10} />}
        </>
      }
      ListFooterComponentStyle={{ flexGrow: 1, justifyContent: 'flex-end' }}
      ListFooterComponent={
        <CoreView padding={DefaultScrollViewPadding} paddingBottom={paddingBottom}>
          {cancellable.includes(status) && <CancelPortfolioTransferButton transferId={id} />}
        </CoreView>
      }
    />
  );
}
