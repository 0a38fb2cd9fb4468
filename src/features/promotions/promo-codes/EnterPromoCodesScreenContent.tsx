/*
 * Claims a promo code that the customer types or that the screen was opened with. The button and
 * the keyboard's submit key share one handler, which sends the trimmed text, loads the instrument
 * when the response names a ticker, and then opens the reward screen with the response. Without a
 * response nothing opens and the text stays in the input for another try.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { applyPromoCodes } from '../applyPromoCodes';
import { injectedPromoCodesAppDependencies } from '../promoCodes';
import { getRewardTicker, promoCodesRewardScreen } from '../promoCodeScreens';

export function EnterPromoCodesScreenContent({ promoCode = '' }: ScreenProps<{ promoCode?: string }>) {
  const translate = useTranslate();
  const openReward = useBoundScreenOpener(promoCodesRewardScreen.open);
  // The parameter is just the starting value; a different one passed later doesn't replace what
  // has been typed.
  const [text, setText] = useState(promoCode);
  const code = text.trim();
  const [isLoading, setIsLoading] = useState(false);

  async function use(): Promise<void> {
    // The button is disabled without a code, but the submit key reaches this function directly, so
    // a text of spaces, trimmed to '', has to be stopped here as well.
    if (!code || isLoading) return;
    setIsLoading(true);
    // Taken before the first await, so that the check at the end compares with the session that
    // sent the code and not with one begun during the request.
    const stamp = getSessionStamp();
    // Who left meanwhile wouldn't hear what it has brought, and can't use it again.
    const rewardResponse = await holdWhile(applyPromoCodes(code));
    const ticker = rewardResponse && getRewardTicker(rewardResponse);
    // Its texts name the share.
    if (ticker) await holdWhile(injectedPromoCodesAppDependencies.fetchInstrument(ticker));
    setIsLoading(false);
    // The response belongs to the session that asked for it: after a change of session the reward
    // screen stays shut.
    if (rewardResponse && isCurrentSession(stamp)) await openReward({ rewardResponse });
  }

  return (
    <CoreScrollView
      contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={{
        primaryButton: { text: translate('promo-code.enter.button'), onPress: use, loading: isLoading, disabled: !code },
      }}
    >
      <CoreView gap={5}>
        <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
          {translate('promo-code.enter.title')}
        </CoreText.Heading>
        <CoreText.ContentLight textAlign="center" lineHeight="compact">
          {translate('promo-code.enter.description')}
        </CoreText.ContentLight>
      </CoreView>
      <CoreInput.Outlined
        value={text}
        onChange={setText}
        aria-label={translate('promo-code.enter.label')}
        autoFocus
        autoCapitalize="characters"
        autoCorrect={false}
        spellCheck={false}
        disableAutofill
        clearable={false}
        editable={!isLoading}
        onSubmitEditing={use}
        returnKeyType="done"
        style={{ textAlign: 'center', fontSize: 26, letterSpacing: 3 }}
      />
    </CoreScrollView>
  );
}
