/*
 * Draws ways to pay in as rows of a rounded card. The list works out per choice the id, the fee
 * text and whether it is loading, and each row turns its choice into a name, a picture and a
 * description. Presses pass the whole choice back to the parent, which also decides which row
 * shows as loading.
 */
import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { ListItem } from '@/core/ui/ListItem';
import { type DepositMethodChoice, getDepositMethodId, getDepositMethodType, useDepositMethodNameFormatter } from './depositMethodChoice';
import { PaymentMethodAvatar } from './PaymentMethodAvatar';

/**
 * Drops undefined and empty texts before joining, so no stray bullet appears: a missing fee and
 * the subtitle Instant give just Instant, while 1 EUR and Instant give both with a bullet between.
 */
export const bulletJoinStrings = (texts: readonly (string | undefined)[]): string => texts.filter(Boolean).join(' • ');

type ItemProps = {
  depositMethod: DepositMethodChoice;
  onPress: (choice: DepositMethodChoice) => void;
  loading?: boolean;
  /** What it costs to pay with it, if it costs something. */
  feeText?: string;
  hasSeparator?: boolean;
};

/** One way to pay in. An expired one stays on display and can't be chosen. */
export function DepositMethodItem({ depositMethod, onPress, loading, feeText, hasSeparator }: ItemProps) {
  const translate = useTranslate();
  const isTextLarge = useIsTextLarge();
  const formatName = useDepositMethodNameFormatter('long');
  const type = getDepositMethodType(depositMethod);
  // Just saved methods carry a logo and can expire; for other choices this is undefined, and so
  // are the values read from it.
  const saved = depositMethod.type === 'saved' ? depositMethod.method : undefined;
  const isExpired = saved?.expired === true;
  const logoUrl = saved?.providerLogoUrl;
  // The row takes a component, not an element. Without the callback each render would create a new
  // component type, and React would unmount and mount the picture again; now that happens just
  // when type or logo changes.
  const Picture = useCallback(() => <PaymentMethodAvatar paymentMethodType={type} logoUrl={logoUrl} size={50} />, [type, logoUrl]);
  // An expired method gets the row without an arrow, is disabled, and says that it has expired in
  // place of fee and subtitle.
  const Row = isExpired ? ListItem.Master : ListItem.RightArrow;
  return (
    <Row
      title={formatName(depositMethod)}
      titleNumberOfLines={isTextLarge ? undefined : 1}
      titleEllipsizeMode="middle"
      markup="description"
      description={
        isExpired
          ? `<b>${translate('SavedPaymentMethods.expired')}</b>`
          : bulletJoinStrings([feeText && `<b>${feeText}</b>`, translate(`payments.method.${type}.subtitle`)])
      }
      LeftColumnContentComponent={Picture}
      bottomSeparator={hasSeparator}
      disabled={isExpired}
      faded={isExpired}
      loading={loading}
      onPress={() => onPress(depositMethod)}
      testID={`deposit-method-${type}`}
    />
  );
}

/**
 * The id from getDepositMethodId serves as key and for finding the loading row, so it has to
 * differ between the methods of one list.
 */
export function DepositMethodItems({
  depositMethods,
  onItemPress,
  loadingMethodId,
  getFeeText,
}: {
  depositMethods: readonly DepositMethodChoice[];
  onItemPress: (choice: DepositMethodChoice) => void;
  /**
   * Left out, it matches no id, and no row shows as loading.
   */
  loadingMethodId?: string;
  /**
   * Called for each row at render; without it, or when it returns undefined, the description is
   * just the subtitle.
   */
  getFeeText?: (choice: DepositMethodChoice) => string | undefined;
}) {
  return (
    <CoreView marginHorizontal={20} borderRadius={20} backgroundColor="altBackground" overflow="hidden">
      {depositMethods.map((choice, index) => (
        <DepositMethodItem
          key={getDepositMethodId(choice)}
          depositMethod={choice}
          onPress={onItemPress}
          loading={getDepositMethodId(choice) === loadingMethodId}
          feeText={getFeeText?.(choice)}
          hasSeparator={index < depositMethods.length - 1}
        />
      ))}
    </CoreView>
  );
}
