import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useSetPortfolioAnalysisDisclaimerConsent } from '../aiAnalysisEndpoints';

export function PortfolioAnalysisDisclaimerFlyoutContent({
  close,
  onDisclaimerAccepted,
}: FlyoutContentProps<{ onDisclaimerAccepted: () => void }>) {
  const translate = useTranslate();
  const { execute, isLoading } = useSetPortfolioAnalysisDisclaimerConsent();
  const accept = async () => {
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    close();
    onDisclaimerAccepted();
  };
  return (
    <CoreView>
      <CoreText.DescriptionLight color={useColors().text2} marginHorizontal={20}>
        {translate('portfolio-analysis.disclaimer')}
      </CoreText.DescriptionLight>
      <BottomActions
        primaryButton={{ text: translate('UIControls.iUnderstand'), loading: isLoading, onPress: accept, testID: 'accept-disclaimer' }}
      />
    </CoreView>
  );
}
