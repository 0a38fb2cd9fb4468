import { useEffect, useMemo, useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { resetAccountLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Currency } from '@/core/schemas/customer';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { SliderWithInput } from '@/core/ui/slider/SliderWithInput';
import { round } from '@/core/util/rounding';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { dismissKeyboard } from '@/platform/keyboard';
import { useAccountCurrencyCode, useCustomerResetAccountCurrencies } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { fetchResetAccountCurrencies } from '@/store/session/resetAccount';

const ranges = [
  { to: 1000, step: 100 },
  { to: 10_000, step: 1000 },
  { to: 20_000, step: 5000 },
  { to: 100_000, step: 10_000 },
];

const getSteps = ({ minDemoResetSum: min, maxDemoResetSum: max }: Currency) =>
  getSliderStepsFromRanges({ min, max, ranges: max > 100_000 ? [...ranges, { to: max, step: 100_000 }] : ranges });

/** The practice account's own currency at first, or the first there is. */
export function ResetAccountScreenContent() {
  const currencies = useCustomerResetAccountCurrencies();
  const accountCurrency = useAccountCurrencyCode();
  const [code, setCode] = useState<string>();
  const hasCurrencies = currencies !== undefined;
  const [hasAsked, setHasAsked] = useState(hasCurrencies);
  useEffect(() => {
    if (!hasCurrencies) void fetchResetAccountCurrencies().then(() => setHasAsked(true));
  }, [hasCurrencies]);

  const wanted = code ?? accountCurrency;
  const currency = currencies?.find((each) => each.code === wanted) ?? currencies?.[0];
  if (!currencies || !currency) return hasAsked ? <Retry onRetry={fetchResetAccountCurrencies} /> : <Loader />;
  // Another currency has other amounts.
  return <ResetForm key={currency.code} currency={currency} currencies={currencies} onSelect={setCode} />;
}

type Props = { currency: Currency; currencies: readonly Currency[]; onSelect: (code: string) => void };

function ResetForm({ currency, currencies, onSelect }: Props) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('integer', currency.code);
  const isSending = useReduxState(selectIsLoading(resetAccountLoader));
  const { code, minDemoResetSum: min, maxDemoResetSum: max } = currency;
  const usual = round(max / 10, 2);
  const [amount, setAmount] = useState<number | undefined>(usual);
  const shakeable = useShakeableRef();
  const steps = useMemo(() => getSteps(currency), [currency]);
  const name = (each: string) => [each, translate(`Currency.${each}.prettyName`)].filter(Boolean).join(' - ');

  const openCurrencies = selectableList.useOpen(() => {
    dismissKeyboard();
    return {
      title: translate('UIControls.currencyNoColon'),
      items: currencies.map((each) => ({ id: each.code, title: name(each.code) })),
      initialSelectedItemId: code,
      onItemSelect(next) {
        // Also where it is the same currency.
        setAmount(usual);
        onSelect(next);
      },
    };
  });

  const getProblem = () => {
    if (amount && amount < min) return translate('AmountViewController.alertMin', { currencyAmount: format(min) });
    return amount && amount > max ? translate('AmountViewController.alertMax', { currencyAmount: format(max) }) : undefined;
  };
  const problem = getProblem();
  const submit = () => {
    if (!amount) return shakeable.current?.shake('amount');
    return problem ? showAlert(problem) : Customer.actions.resetAccount({ amount, currency });
  };

  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 30 }}
      pointerEvents={isSending ? 'none' : 'auto'}
      bottomActionsProps={{
        description: problem ?? translate('reset-account.consequence'),
        descriptionColor: problem ? 'warning' : undefined,
        descriptionMinimumLines: 2,
        primaryButton: {
          text: amount
            ? translate('reset-account.submit', { currencyAmount: format(amount) })
            : translate('MoreViewController.resetAccount'),
          faded: !amount || !!problem,
          loading: isSending,
          onPress: submit,
          testID: 'reset-account-submit',
        },
      }}
    >
      <PickerField
        label={translate('UIControls.currencyNoColon') ?? ''}
        value={name(code)}
        onPress={openCurrencies}
        testID="reset-account-currency"
      />
      <CoreAnimations.Shakeable ref={shakeable}>
        <SliderWithInput
          layout="vertical"
          steps={steps}
          value={amount}
          onChange={setAmount}
          valueWhenEmptyOnBlur="none"
          amountInputProps={{
            currency: code,
            minimumFractionDigits: 0,
            maximumFractionDigits: 0,
            maximumIntegerDigits: 9,
            'aria-label': translate('label.amount'),
            takesKeys: true,
            fontSize: 50,
            height: 60,
            testID: 'reset-account-amount',
          }}
        />
      </CoreAnimations.Shakeable>
    </CoreScrollView>
  );
}
