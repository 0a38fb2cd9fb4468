/*
 * Shows a picture, a title and the feature list with the id 'spending-pots', above one button that
 * closes the screen.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { TransferToPotMsImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

/**
 * Binds the size, as PresentationView is given a component and not an element. Outside the screen
 * it stays the same component between renders, so React does not mount it anew.
 */
const Picture = () => <TransferToPotMsImage forceDimensions={{ width: 200, height: 200 }} />;

export function SpendingPotsOnboardingScreenContent({ navigation }: ScreenProps) {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.done'), onPress: () => navigation?.close() } }}
    >
      <PresentationView ImageComponent={Picture} title={t('spending-pots.onboarding.title')} />
      <FeatureList id="spending-pots" />
    </CoreScrollView>
  );
}
