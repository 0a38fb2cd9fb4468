/*
 * Loads a payment and the card it was made with, and shows the details once both are there. The
 * card is looked up by the id that the transaction carries, so it can't be known before the
 * transaction is. Meanwhile the merchant's name and a scroll-driven opacity go into the screen's
 * context, where the title picks them up.
 */
import { useEffect } from 'react';
import { joinNeeds } from '@/core/api/joinNeeds';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Missing } from '@/core/ui/components/Missing';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { Loader } from '@/core/ui/Loader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useFadeInWithScrollOpacity } from '@/core/ui/useFadeInWithScrollOpacity';
import type { CardTransactionDetailsContext, CardTransactionDetailsParams } from '../../cardTransactionDetailsScreen';
import { useGetCardTransaction } from '../../cardTransactionsEndpoints';
import { useGetCardOptional } from '../../details/routeCards';
import { CardTransactionDetailsContent } from './CardTransactionDetailsContent';

/**
 * Kept outside the component so that its identity is stable; a component made during render would
 * be mounted anew each time.
 */
const LargeLoader = () => <Loader indicatorSize="large" />;

export function CardTransactionDetailsScreenContent({
  transactionId,
  openCardInModal,
  useScreenContext,
}: ScreenProps<CardTransactionDetailsParams, CardTransactionDetailsContext>) {
  const transaction = useGetCardTransaction({ path: { transactionId } });
  const card = useGetCardOptional({ path: { cardId: transaction.data?.cardId } });
  // These belong together: one set goes on the scroll view, the other on the head of the details,
  // and the opacity that results goes to the title.
  const { opacity, scrollViewProps, thresholdElementProps } = useFadeInWithScrollOpacity({ distanceToThreshold: 25 });
  const [, setContext] = useScreenContext();
  const merchantName = transaction.data?.merchant.name ?? '';
  // Writes to the context after render, and must stay above the early returns below, as every hook
  // here has to run each time.
  useEffect(() => setContext({ title: { merchantName, opacity } }), [setContext, merchantName, opacity]);

  // The service has withdrawn it, perhaps while its page was open.
  if (transaction.error?.statusCode === 404) return <EmptyState textKey="social.post.gone" />;
  // Comes after the 404 check, so that a withdrawn payment gets its own message instead of this
  // general one.
  if (joinNeeds(transaction, card).error) return <Missing of={[transaction, card]} />;
  return (
    <CoreScrollView
      {...scrollViewProps}
      contentContainerStyle={{ paddingTop: 10, paddingHorizontal: DefaultScrollViewPadding, flexGrow: 1 }}
      testID="transaction-details-scroll-view"
    >
      <CoreAnimations.FadeInOut condition={!!transaction.data && !!card.data} FalseComponent={LargeLoader}>
        {transaction.data && card.data && (
          <CardTransactionDetailsContent
            transaction={transaction.data}
            card={card.data}
            openCardInModal={openCardInModal}
            thresholdElementProps={thresholdElementProps}
          />
        )}
      </CoreAnimations.FadeInOut>
    </CoreScrollView>
  );
}
