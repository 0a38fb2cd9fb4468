import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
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
      contentContainerStyle={{ flexGrow: 1 }}
      bottomActionsProps={{
        primaryButton: { text: t('UIControls.close'), onPress: () => navigation?.goBack('max'), testID: 'history-export-close-button' },
      }}
    >
      <CoreView flex={1} justifyContent="center">
        <PresentationView
          ImageComponent={LoadingImage}
          title={t('history.export.processing')}
          subtitle={t('history.export.processing.details')}
        />
      </CoreView>
      <CoreView paddingHorizontal={20} alignItems="center">
        <CoreButton.Secondary
          width="100%"
          maxWidth={480}
          text={t('UIControls.cancelRequest')}
          loading={isCancelling}
          disabled={isCancelling}
          faded={isCancelling}
          onPress={cancelExport}
          testID="history-export-cancel-button"
        />
      </CoreView>
    </CoreScrollView>
  );
}
