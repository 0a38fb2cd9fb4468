import { useRef, useState } from 'react';
import { z } from 'zod';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { selectCountryScreen } from '@/core/ui/components/selectCountryScreen';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { WaitListColorBlueImage } from '@/core/ui/images/communityImages';
import { EmailInput } from '@/core/ui/inputs/EmailInput';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { getOutline } from '@/core/ui/inputs/FormInput';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { useColors } from '@/core/ui/theme';
import { useEventCallback, useOneAtATime } from '@/core/util/hooks';
import { openSignupFlow } from '@/features/sign-up/openSignupFlow';
import { dismissKeyboard } from '@/platform/keyboard';
import { getCustomerIsLoggedIn, useCustomerCountryOfResidence, useCustomerEmail } from '@/store/customer/customer';
import { useIsOnCardsWaitlistEndpoint } from '../cardsEndpoints';
import { useGetCardWaitlistEligibleCountryCodes, useJoinCardsWaitlistByEmail } from '../waitlistEndpoints';
import { cardsWaitlistSuccessFlyout } from './cardsWaitlistFlyouts';

/** Takes a place in the queue for a card, in a country where there will be some. */
export function CardsWaitlistFlyoutContent({ close }: FlyoutContentProps) {
  const t = useTranslate();
  const { strongStroke, brand } = useColors();
  const [email, setEmail] = useState(useCustomerEmail() ?? '');
  const [countryCode, setCountryCode] = useState(useCustomerCountryOfResidence() ?? '');
  const [fields, country] = [useRef<FormFieldHandle>(null), useRef<{ validate: () => boolean }>(null)];
  const { execute, isLoading } = useJoinCardsWaitlistByEmail();
  const eligible = useGetCardWaitlistEligibleCountryCodes({}).data;
  const isEligible = !eligible || eligible.includes(countryCode);

  const chooseCountry = useEventCallback(async () => {
    dismissKeyboard();
    const countries = await useGetCardWaitlistEligibleCountryCodes.execute({});
    if (!countries.ok) return countries.error.handle();
    const items = (countries.data ?? []).map((id) => ({ id, title: getCountryNameFromCode(id, t) }));
    await selectCountryScreen.open({
      countries: items.toSorted((a, b) => a.title.localeCompare(b.title)),
      selectedCountryCode: countryCode,
      onCountrySelect: setCountryCode,
    });
  });
  const join = useOneAtATime(async () => {
    const isComplete = [fields.current?.validate(), country.current?.validate()].every(Boolean);
    if (!isComplete || !isEligible) return;
    dismissKeyboard();
    const result = await execute({ body: { email: email.trim(), countryCode } });
    if (!result.ok) return result.error.handle();
    if (getCustomerIsLoggedIn()) useIsOnCardsWaitlistEndpoint.setData({}, { isInWaitlist: true });
    close();
    await cardsWaitlistSuccessFlyout.open({
      onDidClose: (wantsAccount) =>
        wantsAccount && void openSignupFlow({ sourceUI: 'cards-waitlist', loader: getGlobalLoader('with-mask') }),
    });
  });

  return (
    <CoreView paddingHorizontal={20} gap={15}>
      <WaitListColorBlueImage style={{ alignSelf: 'center' }} />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {t('cards.waitlist.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" lineHeight="compact">
        {t('cards.waitlist.text')}
      </CoreText.ContentLight>
      <EmailInput ref={fields} value={email} onChange={setEmail} editable={!isLoading} testID="cards-waitlist-email" />
      <PickerField
        {...getOutline(10, strongStroke, brand)}
        ref={country as never}
        label={t('cards.waitlist.country')}
        value={isEligible && countryCode ? getCountryNameFromCode(countryCode, t) : ''}
        validation={z.string().min(1)}
        onPress={chooseCountry}
        disabled={isLoading}
        testID="cards-waitlist-country"
      />
      <FlyoutActions primaryButton={{ text: t('cards.waitlist.join'), loading: isLoading, onPress: join, testID: 'cards-waitlist-join' }} />
    </CoreView>
  );
}
