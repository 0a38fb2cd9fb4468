import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { useShareFile } from '@/core/ui/components/useShareFile';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { reportError } from '@/core/util/reportError';
import type { HistoryExportFinishedParams } from './historyExportScreens';

/** Hands the file to whatever opens it. */
export function HistoryExportFinishedScreen({ url, format, navigation }: ScreenProps<HistoryExportFinishedParams>) {
  const t = useTranslate();
  const [share, isLoading] = useShareFile(url);
  const shareAndClose = async () => {
    try {
      await share();
      navigation?.goBack();
    } catch (error) {
      // It stays, for another try.
      reportError(error, 'Sharing an exported history');
      showSomethingWentWrongAlert();
    }
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: {
          text: t('NotificationV2.alertButton.report-export-finished'),
          loading: isLoading,
          disabled: isLoading,
          onPress: shareAndClose,
          testID: 'history-export-share-button',
        },
      }}
    >
      <PresentationView
        ImageComponent={PositiveImage}
        title={t('history.export.ready')}
        subtitle={t('history.export.ready.details', { format })}
      />
    </CoreScrollView>
  );
}
