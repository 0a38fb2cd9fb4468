import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useCancelExportEquityHistoryRequest } from '../historyExportEndpoints';
import { cancelExport } from './exportedReports';

/** The file is made without the customer. */
export function WaitingRequestContent() {
  const t = useTranslate();
  const navigation = useOptionalScreenProps()?.navigation;
  const isCancelling = useCancelExportEquityHistoryRequest.useIsLoading();
  return (
    <PresentationPage
      ImageComponent={LoadingImage}
      title={t('history.export.processing')}
      subtitle={t('history.export.processing.details')}
      primaryButton={{ text: t('UIControls.close'), onPress: () => navigation?.goBack('max'), testID: 'history-export-close-button' }}
      secondaryButton={{
        text: t('UIControls.cancelRequest'),
        loading: isCancelling,
        onPress: cancelExport,
        testID: 'history-export-cancel-button',
      }}
    />
  );
}
