import { useState } from 'react';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { datePickerScreen } from '@/core/ui/datePicker/datePickerScreen';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { ListItem } from '@/core/ui/ListItem';
import { getToday, readCalendarDate } from '@/core/util/calendarDate';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import type { DeclarationConfig, DepositDeclaration, DepositDeclarationDetails, DepositDeclarationOrigin } from '../depositDeclaration';
import { useFillDepositDeclaration } from '../depositDeclarationEndpoints';
import { type DeclarationField, KoraDepositDeclarationSourceDetails } from './depositDeclarationFields';
import { koraDepositDeclarationSuccessScreen } from './depositDeclarationScreens';

type Props = ScreenProps<{
  config: DeclarationConfig;
  details: DepositDeclarationDetails;
  onSubmit: (declaration: DepositDeclaration) => void;
}>;
type Values = Record<string, string | undefined>;

export function DepositDeclarationScreenContent({ config, details, onSubmit, navigation }: Props) {
  const translate = useTranslate();
  const [origin, setOrigin] = useState<DepositDeclarationOrigin>();
  const [values, setValues] = useState<Values>({});
  const originField = useShakeableRef();
  const detailsForm = useShakeableRef();
  const { execute: fill, isLoading } = useFillDepositDeclaration();
  const fields = origin ? KoraDepositDeclarationSourceDetails[origin] : [];
  const isComplete = origin !== undefined && fields.every(({ id }) => values[id]);
  const getOriginName = (name: DepositDeclarationOrigin) => translate(`Deposit.declaration.${name}`) ?? '';
  const chooseOrigin = selectableList.useOpen(
    () => ({
      title: translate('Questions.funds-source.title'),
      items: details.origins.map((id) => ({ id, title: getOriginName(id), testID: `origin-${id}` })),
      initialSelectedItemId: origin,
      insertInitialSelectedItemAtTop: false,
      onItemSelect(id) {
        if (id === origin) return;
        setOrigin(id as DepositDeclarationOrigin);
        setValues({});
      },
    }),
    { preferredAlignment: 'end' },
  );

  const noteSaved = useAskBeforeLosing(() => Object.values(values).some((value) => value?.trim()));
  const [isAsked, setIsAsked] = useState(false);
  const confirm = async () => {
    if (isLoading) return;
    setIsAsked(true);
    if (!origin) return originField.current?.shake();
    if (!isComplete) return detailsForm.current?.shake();
    const declaration = { checked: true, origin, details: values } as const;
    if (config.mode === 'deposit' && !config.isSentAhead) {
      onSubmit(declaration);
      noteSaved();
      return navigation?.close();
    }
    const stamp = getSessionStamp();
    const result = await fill({ body: declaration });
    if (!result.ok) return result.error.handle();
    if (!isCurrentSession(stamp)) return;
    // First, so that a customer who closes the page at once has declared it all the same.
    onSubmit(declaration);
    await koraDepositDeclarationSuccessScreen.open({ isBeforePayment: config.mode === 'deposit' }, { behaviour: 'replace-all' });
  };

  return (
    <CoreScrollView
      pointerEvents={isLoading ? 'none' : 'auto'}
      bottomActionsProps={{
        description: isAsked && !isComplete ? translate('Deposit.declaration.missing') : undefined,
        primaryButton: {
          text: translate('UIControls.confirm'),
          faded: !isComplete,
          loading: isLoading,
          onPress: confirm,
          testID: 'declaration-confirm',
        },
      }}
    >
      <CoreView marginTop={40} marginBottom={30} marginHorizontal={20}>
        <Heading config={config} details={details} />
      </CoreView>
      <CoreView paddingHorizontal={20} gap={15}>
        <Shakeable ref={originField}>
          <PickerField
            label={translate('Questions.sourceOfDeposits.title')}
            value={origin ? getOriginName(origin) : ''}
            onPress={chooseOrigin}
            testID="declaration-origin"
          />
        </Shakeable>
        <Shakeable ref={detailsForm}>
          <CoreView gap={15} key={origin}>
            {fields.map((field) => (
              <Detail
                key={field.id}
                field={field}
                value={values[field.id] ?? ''}
                onChange={(value) => setValues((others) => ({ ...others, [field.id]: value }))}
              />
            ))}
          </CoreView>
        </Shakeable>
      </CoreView>
    </CoreScrollView>
  );
}

function Heading({ config, details }: Pick<Props, 'config' | 'details'>) {
  const { limit, limitCurrency, periodInDays } = details;
  const translate = useTranslate();
  const formatOwn = useAccountCurrencyFormatterWithBgnEurConversion('monetary-precision');
  const formatDeposit = useCurrencyFormatter('monetary-precision', config.mode === 'deposit' ? config.currency : limitCurrency);
  const formatLimit = useCurrencyFormatter('monetary-precision', limitCurrency);
  const isDeposit = config.mode === 'deposit';
  const amount = isDeposit ? config.depositAmount : details.depositAmount;
  const getText = () => {
    if (!limit || !limitCurrency || !amount) return translate('Deposit.declaration.Title');
    const base = isDeposit ? 'Deposit.declaration.title.v2' : 'Deposit.declaration.bankWire.title';
    return translate(periodInDays <= 1 ? `${base}.singleDay` : base, {
      currencyAmount: isDeposit ? formatDeposit(amount) : formatOwn(amount),
      'currencyAmount-max': formatLimit(limit),
      daysCount: periodInDays,
    });
  };
  return (
    <CoreText.ContentTitle role="heading" textAlign="center" testID="declaration-title">
      {getText()}
    </CoreText.ContentTitle>
  );
}

type DetailProps = { field: DeclarationField; value: string; onChange: (value: string) => void };

function Detail({ field: { id, type, getLabel }, value, onChange }: DetailProps) {
  const translate = useTranslate();
  const format = useDateFormatter('1 Jan 1970');
  const date = readCalendarDate(value);
  const pickDate = datePickerScreen.useOpen(() => ({
    initiallySelectedDate: date,
    maxDate: getToday(),
    // The day itself, wherever the customer is.
    onSelect: (day) => onChange(`${day}T00:00:00.000Z`),
  }));
  const label = getLabel(translate);
  return type === 'date' ? (
    <ListItem.DownArrow title={label} rightText={date ? format(date) : ''} onPress={pickDate} testID={`declaration-${id}`} />
  ) : (
    <FormInput label={label} value={value} onChange={onChange} maxLength={128} disableAutoFill testID={`declaration-${id}`} />
  );
}
