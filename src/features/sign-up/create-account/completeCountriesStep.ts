/*
 * Decides what follows the choice of a country: an alert, the waitlist, the reverse solicitation
 * agreement, immediate registration, the kinds of account or the credentials. The checks run in
 * order and each can end the step, so the consent and dealer are stored only for a country that
 * has passed isOpenToVisitor. As requests and dialogs take time, the chosen country is compared
 * again after the waits in which it may change.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { Country } from '@/core/schemas/countries';
import { showAlert } from '@/core/ui/components/alerts';
import { continuePress } from '@/core/util/unansweredPresses';
import { acceptRisks } from '@/features/accounts/acceptRisks';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { dismissKeyboard } from '@/platform/keyboard';
import { getAccountTradingType, getCustomerEmail } from '@/store/customer/customer';
import { useGetEligibleTradingTypesForCountryEndpoint, useValidateRegistrationToken } from '../signUpEndpoints';
import { openRegistrationWaitlistForm } from '../waitlist/openRegistrationWaitlistForm';
import { type SignUpCountriesParams, signUpCredentialsScreen } from './signUpScreens';
import { signUpSlice } from './signUpSlice';
import { getWaitListData, useSignUpStore } from './signUpStore';
import { waitForReverseSolicitationAgreement } from './waitForReverseSolicitationAgreement';

/** Leads on from the country of residence, as far as it lets the customer. */
export async function completeCountriesStep(
  { sourceUI, disallowedTradingTypes = [], shouldSkipTradingTypeSelectionIfSingleOption }: SignUpCountriesParams,
  openTradingTypeScreen: () => Promise<unknown>,
): Promise<void> {
  dismissKeyboard();
  // A snapshot: good for its setters and for the country at the time of the press, while later
  // values have to be read through getState again.
  const signUp = useSignUpStore.getState();
  const { countryOfResidenceCode: countryCode } = signUp;
  if (!countryCode) return showAlert(translate('Error.answerRequired'));
  const country = useGetCountries.getData({})?.[countryCode];
  // A country that isn't in the loaded list, or a list not loaded yet, ends here as well.
  if (!country?.enabled || country.banned) return showAlert(translate('Error.unavailableCountry'));
  // The list stays in use while the service is asked: what holds for one country mustn't let another through.
  const isStillChosen = () => useSignUpStore.getState().countryOfResidenceCode === countryCode;
  if (!(await continuePress(isOpenToVisitor(country, countryCode))) || !isStillChosen()) return;

  const mustAgree = country.requiredConsents?.reverseSolicitation === true;
  if (mustAgree && !(await continuePress(waitForReverseSolicitationAgreement(countryCode, translate)))) return;
  // Written in both cases, so that going from a country that needs the agreement to one that
  // doesn't resets it to false. The registration request sends this value.
  signUp.setDidConfirmReverseSolicitationAgreement(mustAgree);
  signUp.setDealer(country.dealer);

  const logStep = () => AmplitudeLogger.logEvent('signup-step-countries', { sourceUI });
  // A customer with an email already has credentials, so the account is registered from here
  // without the two screens that would follow.
  if (getCustomerEmail()) {
    // The new account is of the kind that they have practised with.
    const tradingType = getAccountTradingType();
    if (tradingType && !(await acceptRisks(tradingType, { dealer: country.dealer, countryCode }, 'signup'))) return;
    dispatch(signUpSlice.actions.registerAccount());
    return logStep();
  }
  if (shouldSkipTradingTypeSelectionIfSingleOption) {
    const tradingTypes = await useGetEligibleTradingTypesForCountryEndpoint.execute({ query: { countryCode } });
    if (!tradingTypes.ok) return tradingTypes.error.handle();
    if (!isStillChosen()) return;
    // With CFD and CRYPTO eligible and CFD disallowed, only is CRYPTO and others is empty, so the
    // selection is skipped. Two left, or none, lead to the selection screen.
    const [only, ...others] = tradingTypes.data.filter(({ tradingType }) => !disallowedTradingTypes.includes(tradingType));
    if (only && others.length === 0) {
      signUp.setSelectedTradingType(only.tradingType);
      await signUpCredentialsScreen.open();
      return logStep();
    }
  }
  logStep();
  await openTradingTypeScreen();
}

/** Says what is in the way, where something is: mostly it offers the waitlist. */
async function isOpenToVisitor(country: Country, selectedCountryCode: string): Promise<boolean> {
  const invitation = getWaitListData();
  // Resolves to false so that callers can return it directly as the answer that the way is closed.
  const offerWaitlist = async () => {
    await openRegistrationWaitlistForm({ type: 'input', prefilledEmail: getCustomerEmail(), selectedCountryCode });
    return false;
  };
  // Comes before the token check: where registration is closed, even an invitation doesn't open
  // it, and its holder is told about the mismatch instead.
  if (!country.registrationEnabled) {
    if (!invitation) return offerWaitlist();
    const invitationCountryCode = invitation.countryCode ?? undefined;
    await openRegistrationWaitlistForm({ type: 'invitation-country-mismatch', selectedCountryCode, invitationCountryCode });
    return false;
  }
  if (!country.waitListTokenRequired) return true;
  const token = useSignUpStore.getState().waitListToken;
  if (!invitation || token === undefined) return offerWaitlist();
  // Zero staleness asks the service anew each time, as an earlier yes may no longer hold.
  const validation = await useValidateRegistrationToken.execute(
    { query: { countryCode: selectedCountryCode, token } },
    { staleAfterMs: 0 },
  );
  if (validation.ok) return true;
  const { error } = validation;
  // Paused registrations lead to the waitlist; other errors are shown by their own handler.
  if (error.type === 'RegistrationsPaused') return offerWaitlist();
  error.handle();
  return false;
}
