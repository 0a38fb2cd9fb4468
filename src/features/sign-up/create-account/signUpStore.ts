import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import type { WaitlistTokenData } from '@/core/schemas/waitlist';
import { createCustomerStore } from '@/core/util/stores';
import { useGetSignUpWaitListData } from '../signUpEndpoints';

type Values = {
  countryOfResidenceCode?: string;
  dealer?: Dealer;
  selectedTradingType?: TradingType;
  /** The kind of account whose risks the customer has accepted. */
  acceptedTradingType?: TradingType;
  email: string;
  password: string;
  isEmailValid: boolean;
  isPasswordValid: boolean;
  agreementsAccepted: boolean;
  /** The customer came on their own initiative, where the country's law asks for that. */
  didConfirmReverseSolicitationAgreement: boolean;
  /** Of an invitation. */
  waitListToken?: string;
  isOpen: boolean;
};

type Setters = { [Name in keyof Values as `set${Capitalize<Name>}`]-?: (value: Values[Name]) => void };

const initialValues = {
  selectedTradingType: undefined,
  acceptedTradingType: undefined,
  email: '',
  password: '',
  isEmailValid: false,
  isPasswordValid: false,
  agreementsAccepted: false,
  didConfirmReverseSolicitationAgreement: false,
  waitListToken: undefined,
  isOpen: false,
};

/** Other documents go with it: what was agreed to no longer counts. */
const decide =
  (decision: Pick<Values, 'countryOfResidenceCode'> | Pick<Values, 'dealer'> | Pick<Values, 'selectedTradingType'>) =>
  (state: Values): Partial<Values> => {
    const isNew = Object.entries(decision).some(([name, value]) => state[name as keyof Values] !== value);
    return isNew ? { ...decision, agreementsAccepted: false } : state;
  };

/** What the steps of the sign-up have collected. */
export const useSignUpStore = createCustomerStore<Values & Setters & { reset: () => void }>((set) => ({
  ...initialValues,
  setCountryOfResidenceCode: (countryOfResidenceCode) => set(decide({ countryOfResidenceCode })),
  setDealer: (dealer) => set(decide({ dealer })),
  setSelectedTradingType: (selectedTradingType) => set(decide({ selectedTradingType })),
  setAcceptedTradingType: (acceptedTradingType) => set({ acceptedTradingType }),
  setEmail: (email) => set({ email }),
  setPassword: (password) => set({ password }),
  setIsEmailValid: (isEmailValid) => set({ isEmailValid }),
  setIsPasswordValid: (isPasswordValid) => set({ isPasswordValid }),
  setAgreementsAccepted: (agreementsAccepted) => set({ agreementsAccepted }),
  setDidConfirmReverseSolicitationAgreement: (didConfirmReverseSolicitationAgreement) => set({ didConfirmReverseSolicitationAgreement }),
  setWaitListToken: (waitListToken) => set({ waitListToken }),
  setIsOpen: (isOpen) => set({ isOpen }),
  /** The country and its dealer stay until the next choice. */
  reset: () => set(initialValues),
}));

/** What is known of the invitation, once it has been fetched. */
export function getWaitListData(): WaitlistTokenData | null {
  const { waitListToken } = useSignUpStore.getState();
  return waitListToken === undefined ? null : (useGetSignUpWaitListData.getData({ path: { token: waitListToken } })?.data ?? null);
}
