/*
 * Shows the disclaimer for AI summaries and records the customer's consent before letting them go
 * on. The caller passes what is to happen next, and it runs only after the service has accepted
 * the consent.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useSetSummaryDisclaimerConsent } from '../instrumentSummary';

type Props = FlyoutContentProps<{ onDisclaimerAccepted: () => void }>;

export function InstrumentAiSummaryDisclaimerFlyoutContent({ close, onDisclaimerAccepted }: Props) {
  const translate = useTranslate();
  const { execute, isLoading } = useSetSummaryDisclaimerConsent();
  const accept = async () => {
    const result = await execute({});
    // On a failure the flyout stays open, so the button can be pressed again.
    if (!result.ok) return result.error.handle();
    // Closes before it calls back, because the callback may open a flyout of its own, as the
    // summary section's does.
    close();
    onDisclaimerAccepted();
  };
  return (
    <CoreView>
      <CoreText.FinePrint color={useColors().text2} marginHorizontal={20}>
        {translate('instrument.ai-summary.disclaimer')}
      </CoreText.FinePrint>
      <BottomActions primaryButton={{ text: translate('UIControls.iUnderstand'), loading: isLoading, onPress: accept }} />
    </CoreView>
  );
}
