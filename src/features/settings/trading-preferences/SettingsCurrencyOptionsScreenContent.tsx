import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { useBusy } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { awaitBriefly } from '@/core/util/time';
import { type WalletsCurrencyOptions, useGetWalletsCurrencyOptions } from '@/features/trading/walletsCurrencyOptions';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { useSetWalletsCurrencyOptions } from '../settingsEndpoints';

type Option = keyof WalletsCurrencyOptions;
const options: readonly Option[] = ['buyInAssetCurrency', 'sellInAssetCurrency'];

const ThickSeparator = () => <HorizontalSeparator height={5} color="altBackground" />;

export function SettingsCurrencyOptionsScreenContent() {
  const accountCurrency = useAccountCurrencyCode();
  const { data, error, isLoading, refresh } = useGetWalletsCurrencyOptions({});
  const [isSaving, save] = useBusy(async (option: Option, value: boolean) => {
    if (!data || data[option] === value) return;
    const session = getSessionStamp();
    // Both are sent: another device may have changed the other one.
    const known = await awaitBriefly(useGetWalletsCurrencyOptions.execute({}, { staleAfterMs: 0 }));
    if (!isCurrentSession(session)) return;
    const result = await useSetWalletsCurrencyOptions.execute({ body: { ...(known?.ok ? known.data : data), [option]: value } });
    if (result.ok) return;
    if (result.error.statusCode === 403) handleForbiddenActionForInactiveAccount('currency-options');
    else result.error.handle();
  });
  if (!data) return error ? <Retry isLoading={isLoading} onRetry={refresh} /> : <CurrencySectionSkeletons />;
  if (!accountCurrency) return null;
  return (
    <>
      <CoreScrollView>
        {options.map((option, index) => (
          <CoreView key={option}>
            {index > 0 && <ThickSeparator />}
            <CurrencySection option={option} accountCurrency={accountCurrency} isInAssetCurrency={data[option]} onChange={save} />
          </CoreView>
        ))}
      </CoreScrollView>
      {isSaving && (
        <CoreView {...fillParent}>
          <CoreView {...fillParent} backgroundColor="mainBackground" opacity={0.6} />
          <Loader />
        </CoreView>
      )}
    </>
  );
}

type Props = {
  option: Option;
  accountCurrency: string;
  isInAssetCurrency: boolean;
  onChange: (option: Option, isInAssetCurrency: boolean) => void;
};

function CurrencySection({ option, accountCurrency, isInAssetCurrency, onChange }: Props) {
  const translate = useTranslate();
  return (
    <CoreView role="radiogroup">
      <GroupHeader title={translate(`currency-options.${option}.title`)} />
      <HorizontalSeparator marginHorizontal={DefaultScrollViewPadding} />
      {(['primary', 'asset'] as const).map((choice) => (
        <ListItem.Master
          key={choice}
          testID={`${option}-${choice}`}
          leftColumn
          selected={isInAssetCurrency === (choice === 'asset')}
          title={translate(`currency-options.${choice}`)}
          description={translate(`currency-options.${option}.${choice}.description`)}
          rightText={choice === 'primary' ? accountCurrency : undefined}
          bottomSeparator={choice === 'primary'}
          onPress={() => onChange(option, choice === 'asset')}
        />
      ))}
    </CoreView>
  );
}

const CurrencySectionSkeletons = () => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding} gap={20}>
    {options.map((option) => (
      <CoreView key={option} gap={16}>
        <Skeleton.Bone width="50%" height={30} marginVertical={5} />
        <Skeleton.Bone height={40} marginLeft={46} />
        <Skeleton.Bone height={40} marginLeft={46} />
      </CoreView>
    ))}
  </Skeleton.Container>
);
