/*
 * Offers to move cash under a picture of both pots. The main button's action, its loading state
 * and the flag that picks its label all come from useOpenMoveCashOrDeposit, so what the button
 * says and what it does rest on one decision. The second button remembers the refusal and closes
 * the screen.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { SpendingPotsCashSection } from './cashSectionPictures';
import { useOpenMoveCashOrDeposit } from './useOpenMoveCashOrDeposit';

export function MoveCashPromoScreenContent({ navigation }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const { open, isLoading, showDepositButton } = useOpenMoveCashOrDeposit({ sourceUI: 'spending-pots-move-cash-promo' });
  // Only this way out is remembered; the main button writes no preference here.
  const dismiss = () => {
    // Dispatched before closing, so the refusal is kept even where navigation is undefined and
    // nothing closes.
    dispatch(prefsSlice.actions.setAndPersist({ type: 'customer', key: 'spendingPotsMoveCashPromoDismissed', value: true }));
    navigation?.close();
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: 20, gap: 20 }}
      bottomActionsProps={{
        primaryButton: {
          text: showDepositButton ? t('label.deposit') : t('label.move-cash'),
          loading: isLoading,
          // Wrapped, so that the press event does not reach open as an argument.
          onPress: () => open(),
          testID: 'move-cash-promo-button',
        },
        secondaryButton: { text: t('UIControls.notNow'), onPress: dismiss, testID: 'move-cash-promo-dismiss' },
      }}
    >
      <SpendingPotsCashSection />
      <CoreText.Caption textAlign="center" color="text2" marginTop={-10}>
        {t('spending-pots.move-cash-promo.example')}
      </CoreText.Caption>
      <PresentationView title={t('spending-pots.move-cash-promo.title')} subtitle={t('spending-pots.move-cash-promo.description')} />
    </CoreScrollView>
  );
}
