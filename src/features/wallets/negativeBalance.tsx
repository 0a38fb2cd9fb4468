import { translate } from '@/core/l10n/translate';
import type { PotType } from '@/core/schemas/wallets';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { appArch } from '@/core/util/appArch';
import { useEventCallback } from '@/core/util/hooks';

const descriptions = {
  invest: 'funds.negative-balance.info.description',
  spending: 'spending-pots.negative-balance.info.description',
} as const;

/** Explains how cash comes to be below zero, and what it takes. */
export const useShowFundsNegativeBalanceInfo = (potType: PotType): (() => void) =>
  useEventCallback(() =>
    appArch.emit('openFlyout', {
      name: 'information',
      params: {
        title: translate('funds.negative-balance.info.title'),
        message: translate(descriptions[potType]),
        button: null,
        textAlign: 'center',
        shouldAvoidKeyboard: false,
      },
    }),
  );

/** @public */
export const NegativeBalanceInfoButton = ({ potType, ...props }: CoreButtonProps & { potType: PotType }) => (
  <CoreButton.Icon icon="info-small" iconSize={16} onPress={useShowFundsNegativeBalanceInfo(potType)} {...props} />
);
