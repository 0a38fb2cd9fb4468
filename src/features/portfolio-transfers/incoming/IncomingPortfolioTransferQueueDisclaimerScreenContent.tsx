import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useOneAtATime } from '@/core/util/hooks';
import type { PortfolioTransferQueue } from '../transferRecords';
import { useOpenWhatMoves } from './nextStep';

type Props = { queue: PortfolioTransferQueue; isaCashTransferSellSharesDisclaimerAccepted?: boolean };

/** The broker takes one after the other. */
export function IncomingPortfolioTransferQueueDisclaimerScreenContent({ queue, isaCashTransferSellSharesDisclaimerAccepted }: Props) {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const next = useOpenWhatMoves();
  const goOn = useOneAtATime(() => next.open({ isaCashTransferSellSharesDisclaimerAccepted }));
  const { position, estimatedDays: days } = queue;
  return (
    <PresentationPage
      ImageComponent={LoadingImage}
      title={translate('portfolio-transfer.incoming.queue.title', formatServiceValues({ position }))}
      subtitle={translate(
        days === 1 ? 'portfolio-transfer.incoming.queue.day' : 'portfolio-transfer.incoming.queue.days',
        formatServiceValues({ days }),
      )}
      primaryButton={{ text: translate('UIControls.continue'), onPress: goOn, loading: next.isLoading, testID: 'transfer-next' }}
    />
  );
}
