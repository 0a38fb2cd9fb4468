import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { useCancelExportEquityHistoryRequest } from '../historyExportEndpoints';
import { cancelExport } from './exportedReports';

/** The file is made without the customer. */
export function WaitingRequestContent() {
  const t = useTranslate();
  const navigation = useOptionalScreenProps()?.navigation;
  const isCancelling = useCancelExportEquityHistoryRequest.useIsLoading();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: { text: t('UIControls.close'), onPress: () => navigation?.goBack('max'), testID: 'history-export-close-button' },
        secondaryButton: {
          text: t('UIControls.cancelRequest'),
          loading: isCancelling,
          onPress: cancelExport,
          testID: 'history-export-cancel-button',
        },
      }}
    >
      <PresentationView
        ImageComponent={LoadingImage}
        title={t('history.export.processing')}
        subtitle={t('history.export.processing.details')}
      />
    </CoreScrollView>
  );
}
