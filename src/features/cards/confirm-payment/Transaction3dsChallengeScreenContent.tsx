import { useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { MastercardLogoTextImage } from '@/core/ui/images/cardImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { useBusy, useValueBefore } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useWallets } from '@/features/wallets/walletHooks';
import { getWalletTotalBalance } from '@/features/wallets/wallets';
import { useAuthorisedRequest } from '../authorisation/useAuthorisedRequest';
import { CardsAmplitudeLogger } from '../card-picture/cardLook';
import type { Transaction3dsChallenge, Transaction3dsChallengeDecision } from '../cardSchemas';
import { useGetCards, useGetCardsLimits, useSet3dsChallengeStatus } from '../cardsEndpoints';
import { Warning } from '../dashboard/Warning';
import { cardLimitsScreen } from '../limits/cardLimitsScreen';
import { spendingPotsMoveCashScreen } from '../spendingPotsMoveCashScreen';
import { getChallengeDecision, markChallengeAsAnswered, on3dsChallengeFinalized, replaceLateAnswer } from './challenge';
import { challengeOutcomes } from './ChallengeResultScreenContent';
import { type ChallengeOutcome, transaction3dsChallengeResultScreen } from './transaction3dsChallengeScreen';
import { TransactionCountdown } from './TransactionCountdown';
import { TransactionInfoSection } from './TransactionInfoSection';
import {
  findFundingCurrency,
  getMissingBalance,
  useTransaction3dsHasRequiredBalancesInPots,
} from './useTransaction3dsHasRequiredBalancesInPots';

const titles = {
  CARD_VERIFICATION: 'cards.3ds.verify',
  SUBSCRIPTION: 'cards.3ds.subscribe',
  PAYMENT: 'cards.3ds.pay',
  UNKNOWN: 'cards.3ds.pay',
};

export function Transaction3dsChallengeScreenContent({ challenge }: ScreenProps<{ challenge: Transaction3dsChallenge }>) {
  const t = useTranslate();
  const { acsTransactionId, amount, currencyCode, type, requiredBalances, cardLastFour, cardColor } = challenge;
  const isVerification = type === 'CARD_VERIFICATION';
  const format = useCurrencyFormatter('precision-2', currencyCode);
  // Another account's pots and limits say nothing about what this card can spend.
  const isOfThisAccount = useGetCards({}).data?.some(({ lastFour }) => lastFour === cardLastFour) ?? false;
  const verdict = useTransaction3dsHasRequiredBalancesInPots(isOfThisAccount ? requiredBalances : undefined);
  const passedLimit = usePassedLimit(challenge);
  const { execute } = useAuthorisedRequest({ reason: 'THREE_DOMAINS_SECURE', isAlwaysAskedFor: true }, 'sending');
  const [start, end] = [challenge.timeCreated, challenge.timeExpired].map((time) => Number(readMoment(time))) as [number, number];
  const { height } = useWindowDimensions();

  const openResult = useBoundScreenOpener(transaction3dsChallengeResultScreen.open);
  const [session] = useState(getSessionStamp);
  const showOutcome = async (outcome: ChallengeOutcome) => {
    markChallengeAsAnswered(acsTransactionId, true);
    const opened = await openResult({ challenge, outcome }, { strategy: 'drill-or-abort', behaviour: 'replace-all' });
    if (opened.ok || !isCurrentCustomer(session)) return;
    // This screen has gone meanwhile: the payment was withdrawn, or another one waits for their word.
    const { title, ofCheck, text } = challengeOutcomes[getChallengeDecision(acsTransactionId) ?? outcome];
    showAlert({ title: isVerification ? t(ofCheck) : t(title, { amount: format(amount) }), message: t(text) });
  };
  const [isSending, decide] = useBusy(async (decision: Transaction3dsChallengeDecision) => {
    CardsAmplitudeLogger.logEvent('3ds-challenge-decided', { acsTransactionId, decision });
    const end = Number(readMoment(challenge.timeExpired));
    const result = await execute((clientAuthenticationToken) => {
      // The service says that nothing waits any more before it answers.
      markChallengeAsAnswered(acsTransactionId, true);
      const answer = useSet3dsChallengeStatus.execute({ body: { acsTransactionId, decision, clientAuthenticationToken } });
      // The outcome on display follows it, however late it is.
      void answer.then(({ ok }) => ok && on3dsChallengeFinalized({ acsTransactionId, decision }));
      return Promise.race([answer, replaceLateAnswer(acsTransactionId)]);
    });
    if (result.ok) return showOutcome(decision);
    // Who didn't want to pay isn't told to try again.
    const [tooLate, unknown] = decision === 'REJECT' ? (['REJECT', 'unknown-refusal'] as const) : (['expired', 'unknown'] as const);
    // They have thought about it for too long.
    if (!result.error) return ServerTime.now() >= end ? showOutcome(tooLate) : undefined;
    if (isOutcomeUnknown(result.error)) return showOutcome(unknown);
    if (result.error.statusCode === 404 || ServerTime.now() >= end) return showOutcome(tooLate);
    markChallengeAsAnswered(acsTransactionId, false);
    result.error.handle();
  });
  const { shouldShowMoveCash, shouldShowDeposit, limit } = useValueBefore(isSending, {
    ...verdict,
    limit: isOfThisAccount ? passedLimit : undefined,
  });
  const deposit = useStartDepositFlow();
  const wallets = useWallets().data;
  const fundingCurrency = findFundingCurrency(wallets, requiredBalances, currencyCode);
  const missing = getMissingBalance(wallets?.[fundingCurrency ?? ''], requiredBalances?.[fundingCurrency ?? '']);
  const depositCurrency = fundingCurrency ?? currencyCode;
  const depositMissing = () => {
    const wallet = wallets?.[depositCurrency];
    const both = wallet && { spendingPot: getWalletTotalBalance(wallet) };
    return deposit.start({
      sourceUI: 'cards',
      currency: depositCurrency,
      amount: getMissingBalance(both, requiredBalances?.[depositCurrency]),
    });
  };
  const moveCash = spendingPotsMoveCashScreen.useOpen(
    { fromPot: 'invest', currencyCode: fundingCurrency, amount: missing > 0 ? missing : undefined, sourceUI: '3ds-challenge' },
    { strategy: 'modal' },
  );

  const openLimits = cardLimitsScreen.useOpen({ sourceUI: '3ds-challenge' }, { strategy: 'modal' });
  const confirm = () => decide('CONFIRM');
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 20, alignItems: 'center', gap: 20 }}
      bottomActionsProps={{
        primaryButton: shouldShowDeposit
          ? { text: t('cards.3ds.deposit'), onPress: depositMissing, loading: deposit.isLoading, testID: '3ds-deposit' }
          : shouldShowMoveCash
            ? { text: t('label.move-cash'), onPress: moveCash, testID: '3ds-move-cash' }
            : limit !== undefined
              ? { text: t('cards.3ds.change-limit'), onPress: openLimits, testID: '3ds-change-limit' }
              : {
                  text: isVerification ? t('UIControls.confirm') : t('cards.3ds.pay-amount', { amount: format(amount) }),
                  onPress: confirm,
                  loading: isSending,
                  testID: '3ds-confirm',
                },
        secondaryButton: { text: t('cards.3ds.not-me'), onPress: () => decide('REJECT'), disabled: isSending, testID: '3ds-reject' },
      }}
      testID="3ds-challenge-screen"
    >
      <MastercardLogoTextImage />
      <CoreView alignItems="center" alignSelf="stretch" gap={5} marginTop={10}>
        <CoreText.ContentLight lineHeight="compact" color="text2" role="heading">
          {t(titles[type])}
        </CoreText.ContentLight>
        <CurrencyAmount.ExtraLarge value={amount} currency={currencyCode} precision={2} style={{ alignItems: 'center' }} />
      </CoreView>
      <TransactionInfoSection challenge={challenge} />
      <TransactionCountdown
        size={Math.min(176, Math.max(150, Math.floor(height * 0.21)))}
        dateStart={start}
        dateEnd={end}
        cardLastFour={cardLastFour}
        cardColor={cardColor}
        onTimerFinished={() => isSending || showOutcome('expired')}
      />
      <CoreAnimations.FadeInOut condition={shouldShowMoveCash} alignSelf="stretch">
        <BalanceWarning currencyCode={fundingCurrency ?? currencyCode} requiredBalances={requiredBalances} />
      </CoreAnimations.FadeInOut>
      {limit !== undefined && !shouldShowMoveCash && <Warning text={t('cards.3ds.above-limit', { limit: format(limit) })} />}
    </CoreScrollView>
  );
}

/** What the cards may still spend, where this is more: it would be declined, whatever the customer answers. */
function usePassedLimit({ amount, currencyCode, type }: Transaction3dsChallenge): number | undefined {
  const { data } = useGetCardsLimits({});
  if (type === 'CARD_VERIFICATION' || data?.currencyCode !== currencyCode) return undefined;
  const left = data.limits
    .filter((limit) => ['SINGLE', 'DAILY', 'MONTHLY'].includes(limit.type))
    .map(({ max, spent }) => Math.max(0, round(max - (spent ?? 0), 2)));
  const least = Math.min(...left);
  return amount > least ? least : undefined;
}

function BalanceWarning({ currencyCode, requiredBalances }: Pick<Transaction3dsChallenge, 'currencyCode' | 'requiredBalances'>) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', currencyCode);
  const wallet = useWallets().data?.[currencyCode];
  const missing = getMissingBalance(wallet, requiredBalances?.[currencyCode]);
  return (
    <Warning
      text={
        missing > 0
          ? t('cards.3ds.too-little', { balance: format(wallet?.spendingPot ?? 0), missing: format(missing) })
          : t('cards.3ds.too-little-elsewhere')
      }
    />
  );
}
