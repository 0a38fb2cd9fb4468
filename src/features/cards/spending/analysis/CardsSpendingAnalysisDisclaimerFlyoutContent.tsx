import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useSetCardsSpendingAnalysisDisclaimerConsent } from '../../spendingAnalysisEndpoints';

export function CardsSpendingAnalysisDisclaimerFlyoutContent({
  close,
  onDisclaimerAccepted,
}: FlyoutContentProps<{ onDisclaimerAccepted: () => void }>) {
  const t = useTranslate();
  const { execute, isLoading } = useSetCardsSpendingAnalysisDisclaimerConsent();
  const accept = async () => {
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    close();
    onDisclaimerAccepted();
  };
  return (
    <CoreView>
      <CoreText.DescriptionLight color={useColors().text2} marginHorizontal={20}>
        {t('cards.spending-analysis.consent-disclaimer')}
      </CoreText.DescriptionLight>
      <BottomActions
        primaryButton={{ text: t('UIControls.iUnderstand'), loading: isLoading, onPress: accept, testID: 'accept-spending-disclaimer' }}
      />
    </CoreView>
  );
}
