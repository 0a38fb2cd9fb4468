/*
 * Sums up a physical card before it is ordered, and places the order. The costs are loaded first,
 * since currency, total and required balances all follow from them. From these and the wallets the
 * button is derived: it orders when the card can be paid for, and otherwise leads to a deposit.
 * The line by the button tells which pot pays, or how much there is when it's too little.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useValueBefore } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useWallets } from '@/features/wallets/walletHooks';
import type { CardCreationCosts, CustomerAddressForCards } from '../cardSchemas';
import { useGetCardCreationCosts } from '../cardsEndpoints';
import { Facts } from '../details/Facts';
import { cardsNewPhysicalCardSuccessScreen } from '../newCardScreens';
import { getAddressLines } from './addressLines';
import { NewCardPreview } from './NewCardPreview';
import { useNewCardClearing } from './orderCard';
import { useOrderWithTerms } from './useOrderWithTerms';
import { usePhysicalCardOrderHasRequiredBalances } from './usePhysicalCardOrderHasRequiredBalances';

type Params = { sourceUI: string; deliveryAddress: CustomerAddressForCards; cardholderNames: string };

export function CardsNewPhysicalCardOrderScreenContent(params: ScreenProps<Params>) {
  const { data, error, isLoading, refresh } = useGetCardCreationCosts({});
  // The inner component is mounted only once the costs exist, so its hooks can use them without
  // checks for undefined.
  if (data) return <Order {...params} costs={data} />;
  return error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Loader indicatorSize="large" />;
}

/** Cost, pot and address stand above the button that orders. */
function Order({ sourceUI, deliveryAddress, cardholderNames, costs, navigation }: ScreenProps<Params> & { costs: CardCreationCosts }) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', costs.currencyCode);
  const formatCost = (cost: number) => (cost > 0 ? format(cost) : t('cards.new-card.order.free'));
  useNewCardClearing(() => navigation?.close(), 'PHYSICAL');
  const { order, isLoading } = useOrderWithTerms(sourceUI, cardsNewPhysicalCardSuccessScreen);
  const {
    hasRequiredBalanceInAnyCurrency: has,
    payingWallet,
    ownWallet,
  } = useValueBefore(isLoading, {
    ...usePhysicalCardOrderHasRequiredBalances(costs),
    ownWallet: useWallets().data?.[costs.currencyCode],
  });
  // The wallet whose balance is told of. If none can pay, it's the one in the currency of the
  // costs, so that the text about too little money has an amount to show.
  const wallet = payingWallet ?? ownWallet;
  const formatBalance = useCurrencyFormatter('precision-2', wallet?.currencyCode);
  const deposit = useStartDepositFlow();
  // Rounded because sums of decimals drift in floating point: 0.1 + 0.2 gives 0.30000000000000004,
  // which becomes 0.3. The comparisons with zero and the amount on the button use this one value.
  const total = round(costs.manufacturing + costs.delivery, 2);
  // The eligibility flag is for the screens only and is left out of the address sent with the
  // order.
  const { isEligibleForCardDelivery: _, ...address } = deliveryAddress;
  // Of a card that asks for no money, the wallets have nothing to say.
  const isNothingRequired = Object.values(costs.requiredBalances).every((amount) => amount <= 0);
  // A free card isn't enough by itself. If delivery and manufacturing cost 0 but a balance of 10
  // is required, one of the two pots still has to satisfy the check.
  const canPay = (total <= 0 && isNothingRequired) || has.spending || has.invest;
  // Spending goes before invest when both would do. With 20 required, a spending pot of 25 is
  // named as the source; with 5 in it, the text names the invest pot. Without a paying wallet this
  // is undefined, and the text about too little money is used instead.
  const isPaidFromSpending = payingWallet && payingWallet.spendingPot >= costs.requiredBalances[payingWallet.currencyCode]!;
  const paidFrom = isPaidFromSpending ? 'cards.new-card.order.from-spending' : 'cards.new-card.order.from-invest';
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={{
        primaryButton: canPay
          ? {
              text: total > 0 ? t('cards.new-card.order.button', { amount: format(total) }) : t('cards.new-card.order.button-free'),
              // The same colour and name as on the preview below, so what is ordered is what the
              // customer sees.
              onPress: () => order({ type: 'PHYSICAL', color: 'BLACK', cardOrderDetails: { cardholderNames, deliveryAddress: address } }),
              loading: isLoading,
              testID: 'order-card',
            }
          : { text: t('cards.3ds.deposit'), onPress: () => deposit.start({ sourceUI: 'cards' }), loading: deposit.isLoading },
        description:
          wallet && total > 0
            ? t(payingWallet ? paidFrom : 'cards.new-card.order.too-little', {
                // Of two pots that are too small, the fuller one: the other may be empty.
                balance: formatBalance(isPaidFromSpending ? wallet.spendingPot : Math.max(wallet.investPot, wallet.spendingPot)),
              })
            : undefined,
      }}
      testID="card-order-screen"
    >
      <CoreView alignItems="center">
        <NewCardPreview color="BLACK" withChip cardholderName={cardholderNames} />
      </CoreView>
      <Facts
        facts={[
          [t('cards.new-card.order.name'), cardholderNames],
          [t('cards.new-card.order.address'), getAddressLines(deliveryAddress).join('\n')],
          [t('cards.card'), formatCost(costs.manufacturing)],
          [t('cards.new-card.order.delivery'), formatCost(costs.delivery)],
        ]}
      />
    </CoreScrollView>
  );
}
