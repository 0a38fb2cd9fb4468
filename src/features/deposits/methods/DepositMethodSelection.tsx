/*
 * Lists the payment methods available in one currency as cards, each with the customer's saved
 * methods of its kind. The offered methods are filtered by currency first, and both the cards and
 * the saved rows are then drawn from that list. Fees are looked up once for the currency and shown
 * on the cards they apply to. Either kind of press ends in onSelect, with a new or a saved choice.
 */
import { memo, useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import {
  type DepositFeesByCurrency,
  type DepositMethod,
  type DepositMethodType,
  type SavedDepositMethod,
  isCardPaymentMethodType,
} from '@/core/schemas/depositMethods';
import { CoreView } from '@/core/ui/CoreView';
import { getDepositFeeRule } from '@/features/payments/depositFees';
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { DepositMethodFeeInfo } from '../fees/DepositMethodFeeInfo';
import { FeeFreeBadge, RecommendedBadge } from './badges';
import { DepositMethodGroupItem } from './DepositMethodGroupItem';

/**
 * Sets the order of the cards and also which can appear: an offered method that isn't listed here
 * gets no card.
 */
const order: readonly DepositMethodType[] = [
  'NEW_CARD',
  'BANK',
  'INSTANT_BANKING',
  'IDEAL',
  'APPLE_PAY',
  'GOOGLE_PAY',
  'ONLINE_BANKING_PL',
  'DIRECT_EBANKING',
  'BLIK',
];

/**
 * Saved cards carry their brand as type, so one NEW_CARD card gathers them all; other kinds match
 * by equal name.
 */
const isOfKind = (kind: DepositMethodType, type: DepositMethodType) =>
  kind === 'NEW_CARD' ? isCardPaymentMethodType(type) : kind === type;

type Props = {
  methods: readonly DepositMethod[];
  savedMethods: readonly SavedDepositMethod[];
  depositFees: DepositFeesByCurrency;
  currency: string;
  /**
   * Best kept stable between renders: memo compares props by reference, and a new function would
   * draw the whole list again.
   */
  onSelect: (choice: DepositMethodChoice) => void;
};

/** What a deposit can be paid with, by kind. Stored methods can be removed from here. */
export const DepositMethodSelection = memo(function DepositMethodSelection({
  methods,
  savedMethods,
  depositFees,
  currency,
  onSelect,
}: Props) {
  const t = useTranslate();
  const offered = methods.filter(({ supportedCurrencies }) => supportedCurrencies.includes(currency));
  // A card pays as its brand does, whatever other cards can.
  const findOffer = ({ type }: SavedDepositMethod) => offered.find(({ name }) => name === type);
  const depositFee = getDepositFeeRule(depositFees, currency);
  // Used as a component type, so it changes only with the fee or currency; a new function on each
  // render would remount the fee info.
  const FeeInfo = useCallback(() => <DepositMethodFeeInfo depositFee={depositFee} currency={currency} />, [depositFee, currency]);
  return (
    <CoreView gap={15}>
      {order.map((kind) => {
        const method = offered.find(({ name }) => name === kind);
        // Saved methods of a kind that isn't offered disappear along with its card.
        if (!method) return null;
        // A method marked as having a fee still counts as free, and gets the badge, when the
        // currency's fee is 0.
        const hasFee = method.hasFee && depositFee.fee > 0;
        return (
          <DepositMethodGroupItem
            key={kind}
            paymentMethod={method}
            storedMethods={savedMethods.filter((saved) => isOfKind(kind, saved.type) && findOffer(saved))}
            storedMethodsRightContent="remove-button"
            emptyStoredMethodsText={t(`payments.method.${kind}.subtitle`)}
            addButtonText={kind === 'NEW_CARD' || kind === 'INSTANT_BANKING' ? t(`Deposit.add.${kind}`) : undefined}
            RightHeaderContentComponent={hasFee ? undefined : FeeFreeBadge}
            TopAccessoryComponent={kind === 'INSTANT_BANKING' ? RecommendedBadge : undefined}
            BottomAccessoryComponent={hasFee ? FeeInfo : undefined}
            onAddPress={() => onSelect({ type: 'new', method })}
            onStoredMethodPress={(saved) =>
              onSelect({ type: 'saved', method: saved, supportsRecurring: findOffer(saved)?.supportsRecurring ?? false })
            }
          />
        );
      })}
    </CoreView>
  );
});
