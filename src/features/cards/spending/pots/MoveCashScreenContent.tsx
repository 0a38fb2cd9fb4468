/*
 * Lets the customer enter an amount and move it from one pot to the other within one currency. The
 * state is the source pot, the currency and the amount; the limit, the hint and the readiness are
 * worked out from these and the wallets on each render. The form of cashMoves takes submit,
 * describe and clear, and gives back the bottom button and isSending, which holds the currency,
 * the direction, the suggestions and the keys while a move is under way. A move that succeeded
 * replaces this screen with the success one.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PotType } from '@/core/schemas/wallets';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useHeightWithText, useIsTextLarge } from '@/core/ui/fontScale';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { Loader } from '@/core/ui/Loader';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import { type Suggestion, NumpadSuggestionList } from '@/core/ui/numpad/NumpadSuggestionList';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { useValueBefore } from '@/core/util/hooks';
import { floor, round } from '@/core/util/rounding';
import { useShouldUseCustomKeyboard } from '@/features/payments/amountInputSettings';
import { changeCurrencyFlyout } from '@/features/wallets/changeCurrencyFlyout';
import { getAmountInputScalingThresholdsBasedOnDeviceSize, useCurrencyConvertWallets } from '@/features/wallets/exchangeInputs';
import { useShowFundsNegativeBalanceInfo } from '@/features/wallets/negativeBalance';
import { getWalletBalance } from '@/features/wallets/wallets';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { type MoveCashParams, spendingPotsMoveCashSuccessScreen } from '../../spendingPotsMoveCashScreen';
import { cashMoves, getOtherPot, moveCash } from './moveCash';
import { BalanceLabel, DepositSection, ExchangeFundsCurrencyTag, HorizontalSwitchSeparator } from './moveCashParts';
import { setIsAnyMoveCashScreenOpened } from './moveCashScreensStore';

/**
 * Whole units of whichever currency is chosen, with no conversion between them.
 */
const PRESETS = [50, 100, 500];
/** Of the screen, so that its own keys all stand above the button. */
const LEAST_HEIGHT_FOR_KEYS = 625;
/**
 * The part of those 625 that is text, passed along so that the height needed can follow the font
 * scale.
 */
const HEIGHT_OF_TEXTS = 430;

export function MoveCashScreenContent({
  fromPot: initialPot = 'invest',
  currencyCode,
  amount: initialAmount,
  sourceUI,
}: ScreenProps<MoveCashParams>) {
  const t = useTranslate();
  const accountCurrency = useAccountCurrencyCode() ?? '';
  const [fromPot, setFromPot] = useState<PotType>(initialPot);
  // Only a start: the wallets callback below may replace it, and so may the currency flyout.
  const [currency, setCurrency] = useState(currencyCode ?? accountCurrency);
  const [amount, setAmount] = useState(initialAmount);
  const shakeable = useShakeableRef();
  const container = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  const leastHeightForKeys = useHeightWithText(LEAST_HEIGHT_FOR_KEYS, HEIGHT_OF_TEXTS);
  // Takes both the setting and enough height between the safe areas. Otherwise the input itself is
  // editable and focused from the start, and the suggestions stand in a list of their own.
  const hasNumpad = useShouldUseCustomKeyboard() && container.height - insets.top - insets.bottom >= leastHeightForKeys;
  const inputRef = useRef<AmountInputHandle>(null);
  const { numpadInput, replaceChosen, isReplaced } = useNumpadInput(inputRef);
  const { currencies, wallets, retry } = useCurrencyConvertWallets(fromPot, (known) => {
    // Nobody is told that nothing is left whose cash is all in another currency.
    const hasCash = (code: string) => getWalletBalance(known.wallets[code] ?? { investPot: 0, spendingPot: 0 }, fromPot) > 0;
    // Nor who fills their card, which pays in any currency with each.
    const isMeant = known.wallets[currencyCode ?? ''] && (fromPot === 'spending' || initialAmount !== undefined);
    // A currency that was asked for and has a wallet stays if the cash leaves the spending pot or
    // an amount came with it. Any other stays only if the source pot has cash in it. Otherwise the
    // first currency with cash is taken, the account's own before the rest: with EUR as the
    // account currency, nothing in EUR or USD and 40 in GBP, a start in USD ends in GBP. If none
    // has cash, it is the account currency.
    if (!isMeant && !hasCash(currency)) setCurrency([accountCurrency, ...known.currencies].find(hasCash) ?? accountCurrency);
  });
  useEffect(() => {
    setIsAnyMoveCashScreenOpened(true);
    // Without this the store would go on saying that a move screen is open after this one is gone.
    return () => setIsAnyMoveCashScreenOpened(false);
  }, []);
  const format = useCurrencyFormatter('precision-2', currency);
  // The short form is for the suggestions, the button and the receiving row; the hints use the one
  // above with two decimals.
  const formatShort = useCurrencyFormatter('monetary-precision', currency);

  const openSuccess = useBoundScreenOpener(spendingPotsMoveCashSuccessScreen.open);
  // These functions read isReady, isTooMuch and getHint, which are declared further down. They
  // must not be called before the render has got that far, or reading the constants throws.
  const { isSending, getBottomActions } = cashMoves.useForm({
    async submit(isHere) {
      // Nothing is sent. A missing or zero amount passes 'amount' to the shake, one that is too
      // large passes nothing.
      if (!isReady) return shakeable.current?.shake(amount ? undefined : 'amount');
      const move = { fromPot, amount, currencyCode: currency };
      // The success screen gets the very move that was sent, and opens only on true. After false
      // this screen stays.
      if (await moveCash(move, isHere)) await openSuccess(move, { behaviour: 'replace-all' });
    },
    // The same line of text is a problem when the amount is too large and a mere hint in all other
    // cases.
    describe: () => ({ ...(isTooMuch ? { problem: getHint() } : { hint: getHint() }), isReady }),
    clear: () => setAmount(undefined),
  });

  // Both pots stand there as they were when it was sent.
  const wallet = useValueBefore(isSending, wallets[currency]);
  // Without a wallet in this currency both pots count as 0, so that nothing can be moved.
  const getBalance = (pot: PotType) => (wallet ? getWalletBalance(wallet, pot) : 0);
  const toPot = getOtherPot(fromPot);
  // Rounded down, since rounding to the nearest could offer more than there is: 12.349 gives
  // 12.34, not 12.35. A balance below zero leaves 0 free.
  const free = Math.max(0, floor(getBalance(fromPot), 2));
  // The whole of what is free may go: an amount equal to it is not too much, and that is what the
  // last suggestion enters.
  const isTooMuch = (amount ?? 0) > free;
  const isReady = !!amount && !isTooMuch;

  // The order counts: too much comes first, then no amount, and only an amount that can be moved
  // gets to the outcome.
  const getHint = () => {
    // With 30 free, an entry of 50 is told of the 30; with nothing free, any amount is told that
    // nothing is left.
    if (isTooMuch) return free > 0 ? t('spending-pots.move-cash.too-much', { amount: format(free) }) : t('spending-pots.move-cash.nothing');
    // The line is there from the start, so that no key moves away under the finger.
    if (!amount) return t('spending-pots.move-cash.enter');
    // What the other pot will hold: 20.10 there and 5.25 moved give 25.35. The sum is rounded
    // because adding decimals in floating point leaves remainders, as 0.1 + 0.2 does.
    return t(`spending-pots.move-cash.outcome.${toPot}`, { amount: format(round(getBalance(toPot) + amount, 2)) });
  };

  // The pot is fixed to the present source, as the separator between the rows is what turns the
  // direction. Only currencies that came with the wallets can be chosen.
  const changeCurrency = changeCurrencyFlyout.useOpen(() => ({
    title: t('payments.change-currency-flyout.title'),
    initialPotType: fromPot,
    loggingProps: { sourceUI },
    includeLockedCash: false,
    canChangePot: false,
    allowedCurrencies: currencies,
    otherCurrenciesStrategy: 'hide',
    selectedCurrencyCode: currency,
    onCurrencySelect: setCurrency,
  }));

  // Both early returns stand below the last hook of this component, since React needs the same
  // hooks in the same order on each render.
  if (retry) return <Retry onRetry={retry.execute} isLoading={retry.isLoading} />;
  // An empty list is taken as still loading, so what follows can count on at least one currency.
  if (currencies.length === 0) return <Loader />;

  // Shared by the numpad and the plain list. With 120 free, 50 and 100 can be pressed, 500 cannot,
  // and the last one enters 120.
  const chips = {
    suggestions: [
      ...PRESETS.map((value) => ({ label: formatShort(value), value, disabled: value > free })),
      { label: t('spending-pots.move-cash.all'), value: free, disabled: free === 0 },
    ],
    onSuggestionPress({ value }: Suggestion<number>) {
      // The suggestions are not disabled while sending, so the press itself has to be ignored.
      if (isSending) return;
      setAmount(value);
      replaceChosen();
    },
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1 }}
      bottomActionsProps={getBottomActions({
        text: amount ? t('spending-pots.move-cash.move-amount', { amount: formatShort(amount) }) : t('label.move-cash'),
        testID: 'move-cash-button',
      })}
    >
      <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={10} gap={15} flexGrow={1}>
        <CoreView alignItems="center">
          <ExchangeFundsCurrencyTag
            currencyCode={currency}
            onPress={currencies.length > 1 && !isSending ? changeCurrency : undefined}
            testID="move-cash-currency"
          />
        </CoreView>
        <CoreView>
          <PotRow pot={fromPot} side="from" balance={getBalance(fromPot)} currency={currency} isTooMuch={isTooMuch}>
            <CoreAnimations.Shakeable ref={shakeable}>
              <AmountInput
                ref={inputRef}
                value={amount}
                onChange={setAmount}
                currency={currency}
                fontSize={32}
                fontWeight={420}
                height={40}
                color={isTooMuch ? 'negative' : 'text1'}
                scalingThresholds={getAmountInputScalingThresholdsBasedOnDeviceSize(container)}
                minimumFractionDigits={0}
                maximumFractionDigits={2}
                maximumIntegerDigits={8}
                valueWhenEmptyOnBlur="none"
                placeholder="0"
                controlledWhileFocused
                editable={!hasNumpad}
                {...{ isSending, isReplaced }}
                autoFocus={!hasNumpad}
                aria-label={t('spending-pots.move-cash.amount')}
                testID="move-cash-amount"
              />
            </CoreAnimations.Shakeable>
          </PotRow>
          <HorizontalSwitchSeparator onSwitchPress={() => setFromPot(toPot)} disabled={isSending} />
          <PotRow pot={toPot} side="to" balance={getBalance(toPot)} currency={currency}>
            <ValueText
              Text={CoreText.Master}
              fontSize={32}
              weight={420}
              lineHeight={40}
              // As large as what is typed above it.
              allowFontScaling={false}
              monospacedDigits
              color={amount ? 'text1' : 'text2'}
            >
              {amount ? `+${formatShort(amount)}` : formatShort(0)}
            </ValueText>
          </PotRow>
        </CoreView>
        {fromPot === 'invest' && free === 0 && <DepositSection selectedCurrency={currency} />}
      </CoreView>
      {hasNumpad ? (
        <AmountNumpad inputRef={isSending ? noInput : numpadInput} {...chips} />
      ) : (
        <NumpadSuggestionList {...chips} marginHorizontal={DefaultScrollViewPadding} marginTop={20} />
      )}
    </CoreScrollView>
  );
}

/**
 * Given to the numpad while sending, so that its keys find no input to write to. Being outside the
 * component, it is the same object on each render.
 */
const noInput = { current: null };

/**
 * The source row alone is given isTooMuch; children is the input there and the incoming amount in
 * the other row.
 */
type RowProps = { pot: PotType; side: 'from' | 'to'; balance: number; currency: string; isTooMuch?: boolean; children: ReactNode };

/**
 * Draws one pot with its name and balance on one side and its amount on the other. Large text puts
 * the amount below, aligned to the left, where it has the full width.
 */
function PotRow({ pot, side, balance, currency, isTooMuch, children }: RowProps) {
  const t = useTranslate();
  const { negative } = useColors();
  const isValueBelow = useIsTextLarge();
  // Called for every balance, as a hook must be; the info button that uses it is there only below
  // zero.
  const showNegativeBalanceInfo = useShowFundsNegativeBalanceInfo(pot);
  const text = t('spending-pots.move-cash.balance', { amount: useCurrencyFormatter('precision-2', currency)(balance) });
  return (
    <CoreView
      {...(isValueBelow ? { paddingVertical: 10, gap: 4 } : ({ flexDirection: 'row', alignItems: 'center', gap: 12 } as const))}
      minHeight={64}
    >
      <CoreView flex={isValueBelow ? 'unset' : 1}>
        <CoreText.ContentLight lineHeight="compact">{t(`spending-pots.move-cash.${side}.${pot}`)}</CoreText.ContentLight>
        <BalanceLabel
          text={text}
          color={isTooMuch ? negative : undefined}
          onInfoPress={balance < 0 ? showNegativeBalanceInfo : undefined}
          testID={`move-cash-${pot}-balance`}
        />
      </CoreView>
      <CoreView flex={isValueBelow ? 'unset' : 1} alignItems={isValueBelow ? 'flex-start' : 'flex-end'}>
        {children}
      </CoreView>
    </CoreView>
  );
}
