import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { useAccountType } from '@/store/customer/customer';
import { equityHistoryExportScreen } from './historyExportScreens';

/** Practice accounts have nothing to export. */
export function OpenExportEquityHistoryButton() {
  const t = useTranslate();
  if (useAccountType() !== 'LIVE') return null;
  return (
    <CoreButton.Icon
      icon="download-file"
      iconSize={24}
      aria-label={t('history.export')}
      onPress={() => {
        AmplitudeLogger.logEvent('export-history-tapped');
        return equityHistoryExportScreen.open({}, { strategy: 'modal' });
      }}
      testID="open-export-history-button-eq"
    />
  );
}
