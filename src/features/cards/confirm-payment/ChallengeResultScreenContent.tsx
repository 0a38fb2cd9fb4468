/*
 * Shows how a 3DS challenge ended. The outcome picks the picture and texts, and together with the
 * matching active card it decides what else appears: a button to freeze the card after a refusal,
 * or the money left after a confirmation.
 */
import { useAccountCurrencyFormatter, useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NegativeImage, PositiveImage, WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { formatLastFourDigits } from '../card-picture/cardLook';
import type { Transaction3dsChallenge } from '../cardSchemas';
import { useGetCards } from '../cardsEndpoints';
import { Facts } from '../details/Facts';
import { useFreezeCard } from '../freeze-card/useFreezeCard';
import { useChallengeDecision } from './challenge';
import type { ChallengeOutcome } from './transaction3dsChallengeScreen';

/**
 * `satisfies` makes the compiler demand an entry for each outcome, while `as const` keeps the text
 * keys literal. `ofCheck` replaces `title` when a card was merely verified, as there is no amount
 * to name.
 */
export const challengeOutcomes = {
  CONFIRM: { Picture: PositiveImage, title: 'cards.3ds.confirmed', ofCheck: 'cards.3ds.confirmed-check', text: 'cards.3ds.confirmed-text' },
  REJECT: { Picture: NegativeImage, title: 'cards.3ds.rejected', ofCheck: 'cards.3ds.rejected-check', text: 'cards.3ds.rejected-text' },
  expired: { Picture: WarningYellowImage, title: 'cards.3ds.expired', ofCheck: 'cards.3ds.expired-check', text: 'cards.3ds.expired-text' },
  unknown: { Picture: WarningYellowImage, title: 'cards.3ds.unknown', ofCheck: 'cards.3ds.unknown-check', text: 'cards.3ds.unknown-text' },
  'unknown-refusal': {
    Picture: WarningYellowImage,
    title: 'cards.3ds.unknown-refusal',
    ofCheck: 'cards.3ds.unknown-refusal-check',
    text: 'cards.3ds.unknown-refusal-text',
  },
} as const satisfies Record<ChallengeOutcome, object>;

export function ChallengeResultScreenContent({
  challenge,
  outcome: answered,
  navigation,
}: ScreenProps<{ challenge: Transaction3dsChallenge; outcome: ChallengeOutcome }>) {
  const t = useTranslate();
  const { acsTransactionId, amount, currencyCode, merchant, cardLastFour, type } = challenge;
  const format = useCurrencyFormatter('precision-2', currencyCode);
  // A known decision wins over the outcome the screen was opened with: opened as `expired`, it
  // turns to `CONFIRM` if that decision is found.
  const outcome = useChallengeDecision(acsTransactionId) ?? answered;
  const { Picture, title, ofCheck, text } = challengeOutcomes[outcome];
  // May be undefined, which hides the line below; a balance of 0 is still shown, hence the
  // comparison with undefined there.
  const balance = useEquitySpendingPotFreeFunds();
  // The balance is in the account's currency, the payment in its own, so they need separate
  // formatters.
  const formatBalance = useAccountCurrencyFormatter('precision-2');
  // Undefined until the list is there, or if no active card has these digits. Then neither the
  // freeze button nor the balance appears.
  const card = useGetCards({}).data?.find(({ lastFour, status }) => lastFour === cardLastFour && status === 'ACTIVE');
  // Called even without a card, since hooks must run in the same order on every render.
  const { freeze, isLoading } = useFreezeCard(card);
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingHorizontal: DefaultScrollViewPadding }}
      bottomActionsProps={{
        primaryButton: { text: t('UIControls.done'), onPress: () => navigation?.close(), testID: '3ds-result-done' },
        // Whoever hasn't paid has somebody else at their card.
        secondaryButton:
          (outcome === 'REJECT' || outcome === 'unknown-refusal') && card
            ? { text: t('cards.freeze-card', { card: formatLastFourDigits(cardLastFour, 'short') }), onPress: freeze, loading: isLoading }
            : undefined,
      }}
      testID={`3ds-result-${outcome}`}
    >
      <PresentationView
        ImageComponent={Picture}
        title={type === 'CARD_VERIFICATION' ? t(ofCheck) : t(title, { amount: format(amount) })}
        subtitle={t(text)}
      />
      <Facts
        marginTop={10}
        facts={[
          [t('cards.3ds.to'), merchant.name],
          [t('cards.card'), formatLastFourDigits(cardLastFour, 'short')],
          outcome === 'CONFIRM' && card && balance !== undefined && [t('cards.3ds.left'), formatBalance(balance)],
        ]}
      />
    </CoreScrollView>
  );
}
