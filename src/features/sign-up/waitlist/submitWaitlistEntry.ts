import { call, put, select, underLoader } from '@/core/centralStore/effects';
import { registrationWaitlistSubmitLoader } from '@/core/centralStore/loaders';
import { getWaitListData, useSignUpStore } from '../create-account/signUpStore';
import { useChangeRegistrationWaitlistCountry, useJoinRegistrationWaitlist } from '../registrationWaitlist';
import { registrationWaitlistSlice } from './registrationWaitlistSlice';

const { changeWaitlistEntryCountry, emailSubmitted, entryCountryChanged, submitEmail } = registrationWaitlistSlice.actions;
const { selectRegistrationWaitlist } = registrationWaitlistSlice.selectors;

export const submitWaitlistEntry = (action: ReturnType<typeof submitEmail | typeof changeWaitlistEntryCountry>) =>
  underLoader(registrationWaitlistSubmitLoader, function* () {
    const { reCaptchaToken, selectedCountryCode: countryCode } = action.payload;
    if (changeWaitlistEntryCountry.match(action)) {
      const body = {
        email: getWaitListData()?.email ?? '',
        countryCode,
        reCaptchaToken,
        token: useSignUpStore.getState().waitListToken ?? '',
      };
      const result = yield* call(useChangeRegistrationWaitlistCountry.execute, { body });
      yield* put(entryCountryChanged(result.ok));
      if (!result.ok) result.error.handle();
      return;
    }
    const email = (yield* select(selectRegistrationWaitlist)).email.trim();
    const result = yield* call(useJoinRegistrationWaitlist.execute, { body: { email, countryCode, reCaptchaToken } });
    if (result.ok) yield* put(emailSubmitted({ email, countryCode }));
    else result.error.handle();
  });
