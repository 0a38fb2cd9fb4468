/*
 * Opens a flyout that explains a balance below zero in words that suit the pot, and offers an icon
 * button that does so when pressed; the button's other props are spread last, so an icon, size or
 * onPress passed in replaces the one set here.
 */
import { translate } from '@/core/l10n/translate';
import type { PotType } from '@/core/schemas/wallets';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { useEventCallback } from '@/core/util/hooks';

/**
 * Indexed by the pot type, so a new kind of pot needs its own text here before the lookup
 * type-checks.
 */
const descriptions = {
  invest: 'funds.negative-balance.info.description',
  spending: 'spending-pots.negative-balance.info.description',
} as const;

/** Explains how cash comes to be below zero, and what it takes. */
export const useShowFundsNegativeBalanceInfo = (potType: PotType): (() => void) =>
  useEventCallback(
    () =>
      void informationFlyout.open({
        title: translate('funds.negative-balance.info.title'),
        message: translate(descriptions[potType]),
        textAlign: 'center',
      }),
  );

/** @public */
export const NegativeBalanceInfoButton = ({ potType, ...props }: CoreButtonProps & { potType: PotType }) => (
  <CoreButton.Icon icon="info-small" iconSize={16} onPress={useShowFundsNegativeBalanceInfo(potType)} {...props} />
);
