/*
 * Shows the round-ups terms for one type and records their acceptance. The outcome is reported
 * when the screen is unmounted and not on the press: onAccept after a successful acceptance,
 * onClose in every other case, such as going back.
 */
import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEventCallback } from '@/core/util/hooks';
import { useAcceptRoundUpsTermsAndConditions } from '../../roundUpsEndpoints';

type Params = { type: RoundUpsSettingsType; onAccept: () => void; onClose: () => void };

export function RoundUpsTermsScreenContent({ type, onAccept, onClose, navigation }: ScreenProps<Params>) {
  const t = useTranslate();
  const { execute, isLoading } = useAcceptRoundUpsTermsAndConditions();
  // A ref and not state, since it is set just before leaving and read during unmount, with no
  // render needed in between.
  const hasAccepted = useRef(false);
  // The effect below depends on this function keeping its identity. A new one would run the
  // cleanup and report a close with the screen still open.
  const leave = useEventCallback(() => (hasAccepted.current ? onAccept() : onClose()));
  // What comes next finds this screen gone.
  useEffect(() => leave, [leave]);
  // A refused press does nothing. A failed request is handled and the screen stays, so the
  // customer can press again.
  const accept = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({ query: { type } });
    if (!result.ok) return result.error.handle();
    // Has to come before goBack: the unmount reads it, and a late change would report the
    // acceptance as a close.
    hasAccepted.current = true;
    navigation?.goBack();
  };
  // The const assertions keep the literal names, from which the translation keys below are put
  // together.
  const sections = type === 'SPARE_CHANGE' ? (['what', 'limits', 'stop', 'risk'] as const) : (['cashback', 'stop', 'risk'] as const);
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 15 }}
      bottomActionsProps={{
        primaryButton: { text: t('cards.round-ups.terms.accept'), loading: isLoading, onPress: accept, testID: 'accept-round-ups-terms' },
      }}
    >
      {sections.map((section) => (
        <CoreText.ContentLight key={section} lineHeight="compact">
          {t(`cards.round-ups.terms.${section}`)}
        </CoreText.ContentLight>
      ))}
    </CoreScrollView>
  );
}
