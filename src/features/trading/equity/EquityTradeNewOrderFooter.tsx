/*
 * Draws the foot of a ticket tab, through a portal: the execution notice, a line that says what is
 * missing, and the review button. A press either starts the review or, with invalid input, shakes
 * the field and names it. The same press is offered to the tab through a ref, so that a submit
 * from a field takes the path of the button. Loading, currency update and invalid field come from
 * the store; local state holds just what the last press found missing.
 */
import { type Ref, memo, useImperativeHandle, useState } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { getValidateEquityOrderLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { Portal } from '@/core/ui/Portal';
import { ScrollMask } from '@/core/ui/ScrollMask';
import { getIsUpdatingTradingCurrency } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { type EquityOrderType, equityOrderTypes } from './equityTicket';
import { EquityTradeOrderExecutionNotice } from './executionNotice';
import { type InvalidInputField, selectInvalidInput } from './invalidInput';

export type NewOrderFooterHandle = { press: () => void };

type Props = {
  ref: Ref<NewOrderFooterHandle>;
  orderType: EquityOrderType;
  shakeInvalidInput: (field: InvalidInputField) => void;
  orderExecutionNoticeHasTopSeparator: boolean;
  footerPortalName: string;
};

/**
 * Made once when the module loads, so a render picks the ready selector of its order type instead
 * of making another.
 */
const isValidating = Object.fromEntries(
  equityOrderTypes.map((type) => [type, selectIsLoading(getValidateEquityOrderLoader(type))]),
) as Record<EquityOrderType, ReturnType<typeof selectIsLoading>>;

/** Leads to the review, or to what is missing for it. */
export const EquityTradeNewOrderFooter = memo(function EquityTradeNewOrderFooter({
  ref,
  orderType,
  shakeInvalidInput,
  orderExecutionNoticeHasTopSeparator,
  footerPortalName,
}: Props) {
  const translate = useTranslate();
  const review = useReduxAction(equityTradeSlice.actions.reviewOrder);
  const isDisabled = useReduxState(getIsUpdatingTradingCurrency);
  const isLoading = useReduxState(isValidating[orderType]);
  const invalidInputField = useReduxState(selectInvalidInput(orderType));
  // Faded isn't disabled: with an invalid field the button looks inactive but still takes the
  // press, which is how the customer learns what is missing. Only the currency update blocks it.
  const isFaded = invalidInputField !== undefined || isDisabled;
  /** What a press on the faded button asked for. */
  const [missing, setMissing] = useState<InvalidInputField>();
  // The message shows while the field found here is still the invalid one. If the quantity was
  // missing and is then entered, but the limit price is invalid too, the two differ and the line
  // goes blank until the next press. With valid input this clears it.
  const press = () => {
    setMissing(invalidInputField);
    if (invalidInputField) shakeInvalidInput(invalidInputField);
    else review();
  };
  // A submit from a field bypasses the button, so the button's conditions are repeated here.
  // Without a dependency list the handle is renewed after each render and sees the current invalid
  // field.
  useImperativeHandle(ref, () => ({ press: () => !isDisabled && !isLoading && press() }));
  return (
    <Portal name={footerPortalName}>
      <ScrollMask paddingHorizontal={20}>
        <EquityTradeOrderExecutionNotice hasTopSeparator={orderExecutionNoticeHasTopSeparator} orderType={orderType} />
        {/* Its line is always there, so that the form doesn't move when it speaks. */}
        <CoreText.FinePrint textAlign="center" color="text2" marginBottom={6} aria-live="polite">
          {missing && missing === invalidInputField ? translate(`trade.missing.${missing}`) : ' '}
        </CoreText.FinePrint>
        <CoreButton.Primary
          text={translate('UIControls.reviewOrder')}
          testID={isFaded ? 'button-review-order-disabled' : 'button-review-order'}
          disabled={isDisabled}
          faded={isFaded}
          loading={isLoading}
          onPress={press}
        />
      </ScrollMask>
    </Portal>
  );
});
