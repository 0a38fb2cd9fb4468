/*
 * Shows how much can be withdrawn with a method, along with buttons to learn more and to verify
 * it. The limit is taken from the method itself where it carries one, and otherwise from its
 * details. Methods that support payouts show a single sum, the others a list of balances by
 * currency. The hook that opens the explanation reads the details itself, so it can be used
 * without this component.
 */
import { useState } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { InfoIconBlackImage } from '@/core/ui/images/badgeImages';
import { HorizontalSeparator } from '@/core/ui/separators';
import { ValueText } from '@/core/ui/ValueText';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import {
  type CustomerPaymentMethod,
  type PaymentMethodDetails,
  useGetPaymentMethodDetails,
} from '@/features/payments/customerPaymentMethods';
import type { WithdrawalMethod } from '@/features/payments/withdrawalMethods';
import { useVerifyPaymentMethodFlow } from './useVerifyPaymentMethodFlow';
import { paymentMethodWithdrawalLimitInfoFlyout } from './withdrawalLimitInfo';

type Method = CustomerPaymentMethod | WithdrawalMethod;

/** A payout method's own limit is in the currency that is withdrawn, and null takes any amount. */
const getLimit = (method: Method, details: PaymentMethodDetails): number | null =>
  'withdrawalLimit' in method ? method.withdrawalLimit : details.withdrawalLimit;

/** Explains the limit, in the currency that it is in. */
export function useOpenWithdrawalLimitInfo(paymentMethod: Method, currency: string) {
  // Both ids are needed to ask for the details.
  const { id, providerId } = paymentMethod;
  const payload = { path: { id, providerId } };
  const isMounted = useIsMounted();
  // Not whenever the details are read again, as after each withdrawal: the press would be lost.
  const [isLoading, open] = useBusy(async () => {
    // Offline, the press ends here, before anything is requested.
    if (!ensureHasNetworkConnection()) return;
    const details = await useGetPaymentMethodDetails.execute(payload);
    // Whoever has left in the meantime gets neither the flyout nor an error about it.
    if (!isMounted()) return;
    if (!details.ok) return details.error.handle();
    const limit = getLimit(paymentMethod, details.data) ?? 0;
    await paymentMethodWithdrawalLimitInfoFlyout.open({ limit, currency });
  });
  return { open, isLoading };
}

type Props = { paymentMethod: Method; currency: string; paymentMethodDetails?: PaymentMethodDetails | null };

/** How much can be withdrawn this way, and what lifts the limit. */
export function PaymentMethodWithdrawalLimit({ paymentMethod, currency, paymentMethodDetails: details }: Props) {
  // All the hooks are called before the return for missing details, as React needs the same ones
  // in every render.
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  const info = useOpenWithdrawalLimitInfo(paymentMethod, currency);
  const verification = useVerifyPaymentMethodFlow(paymentMethod);
  // Draws nothing until the caller has the details; they aren't fetched here.
  if (!details) return null;
  // What counts is whether the method has the field, not its value: one with a limit of its own
  // that is null doesn't fall back to the details.
  const limit = getLimit(paymentMethod, details);
  const verify = { text: t('label.verify'), loading: verification.isLoading, onPress: verification.start };
  // Only null means no limit. A limit of 0 goes on to the box below and is shown as a sum. Without
  // a limit there is just the offer to verify, and nothing at all where verification can't start.
  if (limit === null) {
    return verification.canStart ? (
      <CoreView gap={10}>
        <CoreText.DescriptionLight textAlign="center">{t('payments.withdraw.verify-why')}</CoreText.DescriptionLight>
        <CoreButton.PrimarySmall {...verify} testID="verify-button" />
      </CoreView>
    ) : null;
  }
  // The sum shows only with payouts; otherwise the balances take its place, and missing ones count
  // as an empty list. The button to verify sits beside the other one only while verification can
  // start.
  return (
    <CoreView padding={20} gap={15} borderRadius={20} backgroundColor="altBackground" testID="withdrawal-limit">
      <CoreRow gap={10}>
        <InfoIconBlackImage />
        <CoreText.DescriptionLight flex={1} numberOfLines={2} adjustsFontSizeToFit lineHeight="compact">
          {t('label.withdrawal-limit')}
        </CoreText.DescriptionLight>
        {details.supportsPayouts && (
          <ValueText Text={CoreText.ContentStrong} monospacedDigits lineHeight="compact">
            {format(limit)}
          </ValueText>
        )}
      </CoreRow>
      {!details.supportsPayouts && <Balances balances={details.balances ?? []} />}
      <CoreView flexDirection="row" gap={10}>
        <CoreButton.OutlinedTiny
          flex={1}
          text={t('UIControls.learnMore')}
          loading={info.isLoading}
          onPress={info.open}
          testID="learn-more-button"
        />
        {verification.canStart && <CoreButton.PrimaryTiny flex={1} {...verify} testID="verify-payment-method-button" />}
      </CoreView>
    </CoreView>
  );
}

/**
 * One entry of the details' balances, with the null of a missing list taken off.
 */
type Balance = NonNullable<PaymentMethodDetails['balances']>[number];

/** With more than this many, all but the first three wait behind a button. */
const SHOWN = 4;

/**
 * Rows are keyed by currency, so the list must hold each currency once.
 */
function Balances({ balances }: { balances: readonly Balance[] }) {
  const t = useTranslate();
  // Worked out once, when the list first appears. Four balances show at once; five show three and
  // the button, so a press brings at least two more. Nothing folds the list up again.
  const [isExpanded, setIsExpanded] = useState(balances.length <= SHOWN);
  return (
    <CoreView>
      {(isExpanded ? balances : balances.slice(0, SHOWN - 1)).map((balance) => (
        <CoreAnimations.FadeIn key={balance.currency}>
          <BalanceRow {...balance} />
        </CoreAnimations.FadeIn>
      ))}
      {!isExpanded && (
        <CoreButton.OutlinedTiny
          marginTop={10}
          alignSelf="stretch"
          text={t('UIControls.showAll')}
          onPress={() => setIsExpanded(true)}
          testID="show-all-currencies-button"
        />
      )}
    </CoreView>
  );
}

/**
 * Formats in the balance's own currency, which may differ from the one that the limit is shown in.
 */
function BalanceRow({ currency, amount }: Balance) {
  const format = useCurrencyFormatter('precision-2', currency);
  return (
    <>
      <CoreRow gap={10} paddingVertical={10} testID="refundable-balance">
        <CurrencyAvatar currencyCode={currency} size={26} round />
        <CoreText.DescriptionRegular flex={1} lineHeight="compact">
          {currency}
        </CoreText.DescriptionRegular>
        <CoreText.DescriptionStrong monospacedDigits lineHeight="compact">
          {format(amount)}
        </CoreText.DescriptionStrong>
      </CoreRow>
      <HorizontalSeparator />
    </>
  );
}
