import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { AnimatedScaleInOut } from '@/core/ui/components/AnimatedScaleInOut';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { Pulsing } from '@/core/ui/components/Pulsing';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { dismissKeyboard } from '@/platform/keyboard';
import { useAccountType } from '@/store/customer/customer';

type FundsLogParams = { accountFundsPortion: number | undefined; isAccountFundsZero: boolean };

/** The part of the free money that an order takes; nothing without any. */
export const getAssetTradeAccountFundsPortion = ({
  freeFunds,
  orderValue,
}: {
  freeFunds?: number;
  orderValue?: number;
}): number | undefined => (freeFunds && orderValue !== undefined ? orderValue / freeFunds : undefined);

/** How much the amount leaves of the free money, in percent; below 0 it doesn't suffice. */
export function getFundsLeft(freeFunds: number | undefined, amount = 0): number | undefined {
  if (freeFunds === undefined) return undefined;
  if (freeFunds > 0) return (1 - amount / freeFunds) * 100;
  return amount > 0 ? -1 : 0;
}

type Props = {
  tradeValue: number | undefined;
  freeFunds: number | undefined;
  currency: string | undefined;
  sourceUI: string;
  /** Where the free money doesn't limit the amount. */
  disableFundsIndicator?: boolean;
  isCurrencyChanging?: boolean;
  getSuggestedDepositAmount?: () => number | undefined;
  /** Instead of a deposit. */
  onCurrencyPress?: (info: { depositLogParams: FundsLogParams }) => void;
  onHasAvailableFundsChange?: (hasFunds: boolean) => void;
};

/** The currency of an order in a ring of the money that is left for it. Leads to a deposit, or to another currency. */
export function TradeDepositButton({
  tradeValue,
  freeFunds,
  currency,
  sourceUI,
  disableFundsIndicator = false,
  isCurrencyChanging = false,
  getSuggestedDepositAmount,
  onCurrencyPress,
  onHasAvailableFundsChange,
}: Props) {
  const translate = useTranslate();
  const isLive = useAccountType() === 'LIVE';
  const { start, isLoading } = useStartDepositFlow();
  const funds = disableFundsIndicator ? 0 : freeFunds;
  const left = disableFundsIndicator ? 0 : getFundsLeft(funds, tradeValue);
  const isDepositRequired = left !== undefined && left < 0;
  const isPulsing = isDepositRequired && isLive;
  useEffect(() => onHasAvailableFundsChange?.(!isDepositRequired), [isDepositRequired, onHasAvailableFundsChange]);

  const press = () => {
    if (isLoading) return;
    dismissKeyboard();
    const depositLogParams = {
      accountFundsPortion: getAssetTradeAccountFundsPortion({ freeFunds: funds, orderValue: tradeValue }),
      isAccountFundsZero: !funds,
    };
    if (onCurrencyPress) return onCurrencyPress({ depositLogParams });
    AmplitudeLogger.logEvent('trade-deposit-button-tap', { ...depositLogParams, currency: currency ?? '-', sourceUI });
    return start({ sourceUI: 'trade', currency, amount: getSuggestedDepositAmount?.() });
  };

  return (
    <Pulsing isAnimating={isPulsing} style={{ width: 50, height: 50 }}>
      <CoreView
        {...fillParent}
        alignItems="center"
        justifyContent="center"
        onPress={press}
        disabled={!isLive && !onCurrencyPress}
        aria-label={[translate(onCurrencyPress ? 'UIControls.currencyNoColon' : 'label.deposit'), currency].filter(Boolean).join(', ')}
        testID={isPulsing ? 'deposit-funds-required' : 'deposit-funds'}
      >
        {left !== undefined && (
          <CoreView {...fillParent}>
            <ProgressRing
              size={50}
              width={3}
              share={left / 100}
              startAngle={180}
              color="positive"
              trackColor={isDepositRequired ? 'negative' : 'stroke'}
              trackWidth={isDepositRequired ? 3 : 1}
              duration={0}
            />
          </CoreView>
        )}
        {isLoading || isCurrencyChanging ? (
          <Loader flex="unset" indicatorSize="small" />
        ) : (
          currency && <CurrencyAvatar currencyCode={currency} size={32} round />
        )}
        <AnimatedScaleInOut
          visible={isPulsing && !isCurrencyChanging && currency !== undefined}
          skipScaleInInIfVisibleOnMount
          duration={80}
          style={{ position: 'absolute', left: 9, bottom: 9 }}
        >
          <Icon
            name="actions-utilities-plus-circle-fill-multi"
            size={15}
            color="brand"
            containerSize={15}
            backgroundColor="mainBackground"
          />
        </AnimatedScaleInOut>
      </CoreView>
    </Pulsing>
  );
}
