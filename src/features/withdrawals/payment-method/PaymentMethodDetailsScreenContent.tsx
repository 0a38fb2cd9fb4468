/*
 * Shows one payment method: its preview, its withdrawal limit, how its verification stands, and a
 * button to deposit with it. The screen looks the method up by its ids and leaves by itself once a
 * method that was there has gone. The details part then reads the method's limits and, for an
 * unverified one, the summary of its documents. It waits for both so that the parts appear
 * together.
 */
import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { type CustomerPaymentMethod, useGetPaymentMethodDetails } from '@/features/payments/customerPaymentMethods';
import { PaymentMethodPreview } from '@/features/payments/PaymentMethodPreview';
import {
  type PaymentMethodVerificationDocumentSummary,
  getDescriptionForVerificationStatus,
  getPaymentMethodTypeForVerification,
  getTitleForVerificationStatus,
  useGetPaymentMethodVerificationDocumentSummary,
} from '@/features/payments/paymentMethodVerification';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import type { PaymentMethodDetailsParams } from '../paymentMethodDetailsScreen';
import { PaymentMethodWithdrawalLimit } from './PaymentMethodWithdrawalLimit';
import { useGetPaymentMethod } from './useGetPaymentMethod';

/**
 * Widest the preview may get. With a padding of 20, a container of 390 gives 350, while one of
 * 1000 would give 960 and is held to 430.
 */
const MAX_WIDTH = 430;

export function PaymentMethodDetailsScreenContent({ navigation, ...params }: ScreenProps<PaymentMethodDetailsParams>) {
  const { variant, paymentMethodProviderId, paymentMethodType, paymentMethodId, currency } = params;
  const t = useTranslate();
  const { width } = useContainerDimensions();
  const found = useGetPaymentMethod({ path: { variant, paymentMethodProviderId, paymentMethodId }, query: { currency } });
  const method = found.data;
  const deposit = useStartDepositFlow();
  const accountCurrency = useAccountCurrencyCode() ?? '';

  // While the methods are asked for anew, as by a request to verify a card, it hasn't gone.
  const isGone = !method && !found.isLoading && !found.error;
  // Remembers that the method has been seen, so that one that was never found gets the retry below
  // and doesn't close the screen.
  const wasThere = useRef(false);
  useEffect(() => {
    if (wasThere.current && isGone) navigation?.leave();
    // Seen, then loading without data, then loaded without it: the flag stays true through the
    // loading, and the last step leaves. It is then cleared, so that the effect doesn't leave
    // again when it next runs.
    wasThere.current = !isGone && (wasThere.current || !!method);
  }, [method, isGone, navigation]);

  // An error goes before the loader: during a retry the button stays and shows that it is loading.
  // A method that isn't found, without any error, gets the retry too.
  if (!method) return found.isLoading && !found.error ? <Loader /> : <Retry onRetry={found.refresh} isLoading={found.isLoading} />;
  // True for UNVERIFIED and VERIFYING alike. The deposit button is then the secondary one.
  const isOpen = method.isVerifiable && method.verificationStatus !== 'VERIFIED';
  const depositButton = {
    text: t('label.deposit'),
    loading: deposit.isLoading,
    // With a type of UNKNOWN no method is named, and the deposit starts without one chosen
    // beforehand.
    onPress: () =>
      deposit.start({
        sourceUI: 'payment-method-details',
        currency,
        paymentMethod:
          paymentMethodType === 'UNKNOWN'
            ? undefined
            : { providerId: paymentMethodProviderId, type: paymentMethodType, id: paymentMethodId },
      }),
    testID: 'deposit-with-method',
  };
  // Methods of any other variant, and expired ones, get no button at all.
  const canDeposit = variant === 'payment-methods' && !method.expired;
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 20 }}
      bottomActionsProps={canDeposit ? { [isOpen ? 'secondaryButton' : 'primaryButton']: depositButton } : undefined}
    >
      <CoreView alignItems="center">
        <PaymentMethodPreview paymentMethod={method} width={Math.min(MAX_WIDTH, width - 2 * DefaultScrollViewPadding)} />
      </CoreView>
      {!method.expired && <Details method={method} currency={currency ?? accountCurrency} />}
    </CoreScrollView>
  );
}

/**
 * Comes only for methods that haven't expired. The currency is the one the screen was opened with,
 * or else the account's own.
 */
function Details({ method, currency }: { method: CustomerPaymentMethod; currency: string }) {
  const t = useTranslate();
  const { altBackground } = useColors();
  const { id, providerId, type, isVerifiable, verificationStatus } = method;
  const kind = getPaymentMethodTypeForVerification(type);
  const details = useGetPaymentMethodDetails({ path: { id, providerId } });
  // Only an unverified method needs the summary. For the others null is passed in place of a
  // request, as React needs the hook to be called in every render.
  const isAsked = isVerifiable && verificationStatus === 'UNVERIFIED';
  const summary = useGetPaymentMethodVerificationDocumentSummary[kind](isAsked ? { path: { id } } : null);
  // Details that were read before outlast a later error; the retry is only for having none.
  if (!details.data && details.error) return <Retry minHeight={150} onRetry={details.refresh} isLoading={details.isLoading} />;
  // The summary is waited for, but its failure isn't fatal: the limit then shows without the
  // warning. For a method that isn't asked about, the details alone are enough.
  if (!details.data || (isAsked && !summary.data && !summary.error)) {
    return (
      <CoreView height={150} justifyContent="center" alignItems="center">
        <Loader />
      </CoreView>
    );
  }
  return (
    <CoreAnimations.FadeIn>
      <CoreView gap={20}>
        {isAsked && summary.data?.verificationStatus === 'UNVERIFIED' && <Warning summary={summary.data} kind={kind} />}
        <PaymentMethodWithdrawalLimit paymentMethod={method} currency={currency} paymentMethodDetails={details.data} />
        {verificationStatus === 'VERIFYING' && (
          <Notice
            title={getTitleForVerificationStatus('VERIFYING', kind, t)}
            description={getDescriptionForVerificationStatus('VERIFYING', kind, t)}
            leftIcon="pending-order"
            backgroundColor={altBackground}
          />
        )}
      </CoreView>
    </CoreAnimations.FadeIn>
  );
}

/**
 * The props come last, so a caller can replace the icon and the colour, as the notice for
 * VERIFYING does.
 */
function Notice(props: Parameters<typeof ListItem.Master>[0]) {
  return <ListItem.Master leftIcon="info" backgroundColor="highlightWarning" borderRadius={20} {...props} />;
}

type WarningProps = { summary: PaymentMethodVerificationDocumentSummary; kind: 'CARD' | 'BANK' };

/** Of a document that was refused, and why. */
function Warning({ summary: { feedback, documentType }, kind }: WarningProps) {
  const t = useTranslate();
  // Falls back to the general description when there is no feedback, or when its text is empty.
  const reason =
    (feedback && t(`payments.withdraw.verification.feedback.${feedback}`)) || getDescriptionForVerificationStatus('UNVERIFIED', kind, t);
  // Stays empty without a document type. The filter below then drops it, so the description
  // doesn't begin with a blank line.
  const document = documentType && t(`identity-verification.${documentType}`);
  return (
    <Notice
      title={getTitleForVerificationStatus('UNVERIFIED', kind, t)}
      description={[document && `<b>${document}</b>`, reason].filter(Boolean).join('\n')}
      markup
    />
  );
}
