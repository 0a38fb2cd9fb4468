/*
 * Shows the free funds in the order's currency as a small pill and, on a live account, starts a
 * deposit when pressed. Funds, direction, entered value and currency come from store hooks, so the
 * tile follows the ticket as it is filled in. Comparing the value with the funds drives both the
 * warning colours and the pulse. The amount to suggest is worked out at the moment of the press.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { Pulsing } from '@/core/ui/components/Pulsing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { Loader } from '@/core/ui/Loader';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useEquityFreeForStocks } from '@/store/account/cash';
import { useAccountType } from '@/store/customer/customer';
import { getTradeSuggestedDepositAmount } from '../equityTradeSelectors';
import { getAssetTradeAccountFundsPortion } from '../TradeDepositButton';
import { useCryptoTradeDirection, useCryptoTradeOrderCurrency, useCryptoTradeValue } from './cryptoTradeStore';

/** The money that is there for the order. A press adds what is missing. */
export function FreeFundsTile() {
  // The hooks stand above the early return because React needs the same hooks in the same order on
  // each render.
  const freeFunds = useEquityFreeForStocks();
  const isSale = useCryptoTradeDirection() === 'sell';
  const value = useCryptoTradeValue();
  const currency = useCryptoTradeOrderCurrency();
  const isLive = useAccountType() === 'LIVE';
  const format = useCurrencyFormatter('precision-2', currency);
  const { start, isLoading } = useStartDepositFlow();
  // Who sells needs none.
  if (freeFunds === undefined || isSale) return null;
  // Both amounts must be above zero to compare: funds of 40 against an order of 50 turn the tile
  // negative, an empty order leaves it neutral.
  const isOverFunds = !!freeFunds && !!value && value > freeFunds;
  const deposit = () => {
    // Logged before the flow starts, so a tap counts even where the deposit is given up.
    AmplitudeLogger.logEvent('trade-deposit-button-tap', {
      accountFundsPortion: getAssetTradeAccountFundsPortion({ freeFunds, orderValue: value }),
      isAccountFundsZero: freeFunds === 0,
      currency: currency ?? '-',
      sourceUI: 'trade',
    });
    // With nothing entered the order counts as costing 0.
    const amount = getTradeSuggestedDepositAmount(undefined, { orderCost: value ?? 0, freeFunds });
    return start({ sourceUI: 'trade', currency, amount });
  };
  // The pulse asks for a live account too, since elsewhere the tile has no press handler; the
  // colours change on either.
  return (
    <Pulsing isAnimating={isOverFunds && isLive} style={{ alignSelf: 'center' }}>
      <CoreRow
        gap={7}
        height={32}
        borderRadius={16}
        borderWidth={1}
        paddingLeft={8}
        paddingRight={12}
        borderColor={isOverFunds ? 'transparent' : 'stroke'}
        backgroundColor={isOverFunds ? 'highlightNegative' : undefined}
        hitSlop={6}
        onPress={isLive ? deposit : undefined}
        disabled={isLoading}
        testID="free-funds-tile"
      >
        <CoreView width={18} height={18} alignItems="center" justifyContent="center">
          {isLoading ? (
            <Loader flex="unset" indicatorSize="small" />
          ) : (
            currency && <CurrencyAvatar currencyCode={currency} size={16} squareImage />
          )}
        </CoreView>
        <CoreText.FinePrintStrong lineHeight="compact" monospacedDigits color={isOverFunds ? 'negative' : 'text1'} testID="free-funds">
          {format(freeFunds)}
        </CoreText.FinePrintStrong>
      </CoreRow>
    </Pulsing>
  );
}
