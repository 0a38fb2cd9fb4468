import { localisationStore } from '@/core/l10n/localisationStore';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useGetSignupDocuments } from '../signUpEndpoints';
import { useSignUpStore } from './signUpStore';

type SignUp = Pick<ReturnType<typeof useSignUpStore.getState>, 'countryOfResidenceCode' | 'selectedTradingType' | 'dealer'>;

/** Nothing while it isn't known with whom the account will be, and of which kind. */
const getPayload = ({ countryOfResidenceCode: countryOfResidence, selectedTradingType: tradingType, dealer }: SignUp, language: string) =>
  dealer && tradingType
    ? { path: { listType: 'signup-agreement-documents' as const }, query: { language, countryOfResidence, tradingType, dealer } }
    : null;

export async function fetchSignUpDocuments() {
  const payload = getPayload(useSignUpStore.getState(), localisationStore.getState().currentTranslationLanguageCode);
  return payload && useGetSignupDocuments.execute(payload);
}

/** What the customer has to agree to. */
export const useSignUpDocuments = () => useGetSignupDocuments(getPayload(useSignUpStore(), useTranslationLanguageCode()));
