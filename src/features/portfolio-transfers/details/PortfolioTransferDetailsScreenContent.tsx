/*
 * Shows one portfolio transfer in two tabs, progress and documents, and acknowledges it once it
 * has ended. The content component finds the transfer by id in the loaded list and holds the tabs
 * back until it is there. Scene takes nothing but a route, so both scenes read transferId from the
 * screen props and ask for their data themselves.
 */
import { useEffect, useState } from 'react';
import { type ScreenProps, useScreenProps } from '@/core/layout/screenProps';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { TavoTabView } from '@/core/ui/tabView/TavoTabView';
import { useAcknowledgePortfolioTransfer, useGetPortfolioTransferDetails, useGetPortfolioTransfers } from '../transferEndpoints';
import { getIsPortfolioTransferSettled } from './openTransfer';
import { PortfolioTransferDetailsDocumentsTab } from './PortfolioTransferDetailsDocumentsTab';
import { PortfolioTransferDetailsOverviewTab } from './PortfolioTransferDetailsOverviewTab';

type Params = { transferId: number; sourceUI: string };

function OverviewScene() {
  const { transferId, sourceUI } = useScreenProps<Params>();
  const transfer = useGetPortfolioTransfers({}).data?.find(({ id }) => id === transferId);
  return transfer ? <PortfolioTransferDetailsOverviewTab transfer={transfer} sourceUI={sourceUI} /> : null;
}

function DocumentsScene() {
  const { transferId } = useScreenProps<Params>();
  const { data: details } = useGetPortfolioTransferDetails({ path: { id: transferId } });
  return <PortfolioTransferDetailsDocumentsTab id={transferId} documents={details?.documents} contentPaddingBottom={20} />;
}

/**
 * The keys must match those in routes: the cast in Scene hides a mismatch from the type checker,
 * and React throws on an undefined component.
 */
const scenes = { progress: OverviewScene, documents: DocumentsScene };
const routes = [
  { key: 'progress', tabLocalizationKey: 'portfolio-transfer.tab.progress' },
  { key: 'documents', tabLocalizationKey: 'portfolio-transfer.tab.documents' },
];

function Scene({ route }: { route: { key: string } }) {
  const Content = scenes[route.key as keyof typeof scenes];
  return <Content />;
}

export function PortfolioTransferDetailsScreenContent({ transferId }: ScreenProps<Params>) {
  const [index, setIndex] = useState(0);
  const { data: transfers, isLoading, isLoadingWithNoData, refresh } = useGetPortfolioTransfers({});
  const transfer = transfers?.find(({ id }) => id === transferId);
  const isToBeAcknowledged = transfer !== undefined && getIsPortfolioTransferSettled(transfer) && !transfer.acknowledged;
  // Depends on the boolean and not on the transfer, so a refreshed list that leaves it true
  // doesn't send the acknowledgement again.
  useEffect(() => {
    if (isToBeAcknowledged) void useAcknowledgePortfolioTransfer.execute({ path: { id: transferId } });
  }, [isToBeAcknowledged, transferId]);

  if (isLoadingWithNoData) return <Loader />;
  // Reached when the list couldn't be loaded and also when it came without this id, so a retry
  // asks for the whole list.
  if (!transfer) return <Retry isLoading={isLoading} onRetry={refresh} />;
  return <TavoTabView routes={routes} index={index} onIndexChange={setIndex} SceneComponent={Scene} />;
}
