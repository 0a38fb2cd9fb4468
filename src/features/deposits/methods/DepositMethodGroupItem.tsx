/*
 * Draws a card for one kind of payment method, with the customer's stored methods of that kind as
 * rows inside it. With none stored, the whole card is a button for adding one; otherwise the rows
 * take the presses and adding moves to a separate button below. The caller can place components in
 * the header, above the card and below it. The header's side contents are measured so that the
 * title stays centred between them.
 */
import { type ComponentType, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositMethod, SavedDepositMethod } from '@/core/schemas/depositMethods';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { PaymentMethodLogo } from '@/features/payments/PaymentMethodDetails';
import { getPaymentMethodTypeName } from '@/features/payments/paymentMethodNames';
import { StoredMethodItem, type StoredMethodRightContent } from './StoredMethodItem';

type Props = {
  paymentMethod: DepositMethod;
  /**
   * Their ids serve as React keys, so they must be unique within the list.
   */
  storedMethods: readonly SavedDepositMethod[];
  /** Where none is stored. */
  emptyStoredMethodsText?: string;
  /**
   * Shown only when something is stored. Without it, a card that has stored methods offers no way
   * to add another.
   */
  addButtonText?: string;
  storedMethodsRightContent?: StoredMethodRightContent;
  /**
   * This and the two accessories are component types, not elements. Pass the same reference on
   * each render: React takes a new function for a different component and mounts it afresh.
   */
  RightHeaderContentComponent?: ComponentType;
  TopAccessoryComponent?: ComponentType;
  BottomAccessoryComponent?: ComponentType;
  onAddPress: (paymentMethod: DepositMethod) => unknown;
  onStoredMethodPress: (method: SavedDepositMethod) => unknown;
};

/** One kind of payment method, with those of the customer's that are of it. */
export function DepositMethodGroupItem({
  paymentMethod,
  storedMethods,
  emptyStoredMethodsText,
  addButtonText,
  storedMethodsRightContent = 'arrow',
  RightHeaderContentComponent: RightHeader,
  TopAccessoryComponent: TopAccessory,
  BottomAccessoryComponent: BottomAccessory,
  onAddPress,
  onStoredMethodPress,
}: Props) {
  const t = useTranslate();
  // Measured widths in the header. The right one stays 0 as long as no right header is drawn.
  const [sides, setSides] = useState({ left: 0, right: 0 });
  const measure =
    (side: keyof typeof sides) =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { width } = nativeEvent.layout;
      // Returning the same object for an unchanged width spares a render for each repeated layout
      // event.
      setSides((before) => (before[side] === width ? before : { ...before, [side]: width }));
    };
  const { name } = paymentMethod;
  const isEmpty = storedMethods.length === 0;
  // A picture that they all share says nothing.
  const haveLogos = storedMethods.some(({ providerLogoUrl, type }) => providerLogoUrl || type !== name);
  // The title's margins make up for the difference between the sides. With 50 on the left and 80
  // on the right, the left margin is 30 + 5 and the right one 0 + 5, so 85 is taken on both sides.
  // With no right header the right margin becomes 50 + 5 against 5 on the left.
  return (
    <CoreView>
      {TopAccessory && <TopAccessory />}
      <CoreView
        borderWidth={1}
        borderColor="strongStroke"
        borderRadius={10}
        overflow="hidden"
        backgroundColor="mainBackground"
        hoverPressBaseColor="hover"
        onPress={isEmpty ? () => onAddPress(paymentMethod) : undefined}
        testID={`payment-method-group-${name}`}
      >
        <CoreRow justifyContent="space-between" minHeight={60} paddingHorizontal={15}>
          <CoreView onLayout={measure('left')}>
            <PaymentMethodLogo paymentMethodType={name} />
          </CoreView>
          {/* In the middle of the card, whatever stands beside it. */}
          <CoreText.DescriptionStrong
            flex={1}
            textAlign="center"
            numberOfLines={2}
            lineHeight="compact"
            marginLeft={Math.max(0, sides.right - sides.left) + 5}
            marginRight={Math.max(0, sides.left - sides.right) + 5}
          >
            {getPaymentMethodTypeName(name, t)}
          </CoreText.DescriptionStrong>
          {RightHeader && (
            <CoreView onLayout={measure('right')}>
              <RightHeader />
            </CoreView>
          )}
        </CoreRow>
        {isEmpty && emptyStoredMethodsText && (
          <>
            <HorizontalSeparator />
            <CoreText.DescriptionLight textAlign="center" lineHeight="compact" padding={15}>
              {emptyStoredMethodsText}
            </CoreText.DescriptionLight>
          </>
        )}
        {storedMethods.map((method) => (
          <StoredMethodItem
            key={method.id}
            method={method}
            noLogo={!haveLogos}
            rightContent={storedMethodsRightContent}
            onPress={onStoredMethodPress}
          />
        ))}
      </CoreView>
      {!isEmpty && addButtonText && (
        <CoreButton.SecondarySmall
          marginTop={10}
          text={addButtonText}
          onPress={() => onAddPress(paymentMethod)}
          testID={`add-${name}-button`}
        />
      )}
      {BottomAccessory && <BottomAccessory />}
    </CoreView>
  );
}
