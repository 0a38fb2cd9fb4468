/*
 * Offers the kinds of account open to the chosen country and leads from the choice, by way of its
 * risk warnings, to the credentials. The choice is stored in two steps, as selected and then as
 * accepted, and the registration later compares the two before it records any consent for the new
 * account.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { TradingType } from '@/core/schemas/accountKinds';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useOneAtATime } from '@/core/util/hooks';
import { acceptRisks } from '@/features/accounts/acceptRisks';
import { TradingTypeItem } from '@/features/accounts/TradingTypeItem';
import { QuestionTitle } from '@/features/authentication/QuestionTitle';
import { useGetEligibleTradingTypesForCountryEndpoint } from '../signUpEndpoints';
import { signUpCredentialsScreen } from './signUpScreens';
import { useSignUpStore } from './signUpStore';

async function goToCredentials(): Promise<void> {
  // The event is logged only after the opening has resolved; if it rejects, nothing is logged.
  await signUpCredentialsScreen.open({}, { strategy: 'drill-or-abort' });
  // Read afresh, since the choice may have changed during the wait.
  const { selectedTradingType } = useSignUpStore.getState();
  if (selectedTradingType) AmplitudeLogger.logEvent('signup-step-trading-type', { selectedTradingType });
}

export function TradingTypeContent({ disallowedTradingTypes = [] }: ScreenProps<{ disallowedTradingTypes?: readonly TradingType[] }>) {
  const translate = useTranslate();
  const { countryOfResidenceCode: countryCode, dealer, setSelectedTradingType, setAcceptedTradingType } = useSignUpStore();
  const { data } = useGetEligibleTradingTypesForCountryEndpoint(countryCode ? { query: { countryCode } } : null);
  // Empty until the service has answered. With CFD and CRYPTO on offer and CFD disallowed, only
  // CRYPTO is left, and the subtitle about choosing goes too.
  const offered = data?.filter(({ tradingType }) => !disallowedTradingTypes.includes(tradingType)) ?? [];

  const choose = useOneAtATime(async (tradingType: TradingType) => {
    // Set before the warnings, so it stays even if they are declined. The accepted kind is then
    // not updated.
    setSelectedTradingType(tradingType);
    if (!(await acceptRisks(tradingType, { dealer, countryCode }, 'signup'))) return;
    // Must come after acceptRisks: this value stands for warnings that were accepted.
    setAcceptedTradingType(tradingType);
    await goToCredentials();
  });
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingHorizontal: 20, paddingBottom: 20 }}>
      <QuestionTitle
        title={translate('label.choose-an-account')}
        description={offered.length > 1 ? translate('create-customer.trading-type.subtitle') : undefined}
      />
      <CoreView gap={10}>
        {offered.map((config) => (
          <TradingTypeItem
            key={config.tradingType}
            tradingTypeConfig={config}
            dealer={dealer}
            countryCode={countryCode}
            logoType="short-horizontal-small"
            showArrowIcon
            onPress={choose}
          />
        ))}
      </CoreView>
      <CoreText.FinePrint lineHeight="compact" textAlign="center" color="text2" marginTop={20}>
        {translate('create-customer.trading-type.disclaimer')}
      </CoreText.FinePrint>
    </CoreScrollView>
  );
}
