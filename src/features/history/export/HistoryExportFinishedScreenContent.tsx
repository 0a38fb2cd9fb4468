import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { useShareFile } from '@/core/ui/components/useShareFile';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { reportError } from '@/core/util/reportError';
import type { HistoryExportFinishedParams } from './historyExportScreens';

/** Hands the file to whatever opens it. */
export function HistoryExportFinishedScreenContent({ url, format, navigation }: ScreenProps<HistoryExportFinishedParams>) {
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
    <PresentationPage
      ImageComponent={PositiveImage}
      title={t('history.export.ready')}
      subtitle={t('history.export.ready.details', { format })}
      primaryButton={{
        text: t('NotificationV2.alertButton.report-export-finished'),
        loading: isLoading,
        disabled: isLoading,
        onPress: shareAndClose,
        testID: 'history-export-share-button',
      }}
    />
  );
}
