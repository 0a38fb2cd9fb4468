import { createCustomerStore } from '@/core/util/stores';
import type { FinancialDetailsAnswer } from './financialDetails';

type Answer = Omit<FinancialDetailsAnswer, 'questionKey'>;

type State = {
  /** By question, in the order of asking. */
  financialDetailsAnswers: Readonly<Record<string, Answer>>;
  /** From a question to the one whose answer led to it. */
  causes: Readonly<Record<string, string>>;
  /** `causedBy` is the question whose answer led to this one. Another answer to it takes this one back. */
  addAnswer: (questionKey: string, answer: Answer, causedBy?: string) => void;
  clearAnswers: () => void;
};

const empty = { financialDetailsAnswers: {}, causes: {} };

/** The answers that are being changed, until they are sent. */
export const useFinancialDetailsStore = createCustomerStore<State>((set) => ({
  ...empty,
  addAnswer: (questionKey, answer, causedBy) =>
    set((state) => {
      const earlier = state.financialDetailsAnswers[questionKey];
      const isChanged = earlier?.answerId !== answer.answerId || earlier?.countryCode !== answer.countryCode;
      const isFollowUp = (key: string): boolean => {
        const cause = state.causes[key];
        return cause !== undefined && (cause === questionKey || isFollowUp(cause));
      };
      const entries = Object.entries(state.financialDetailsAnswers).filter(([key]) => !isChanged || !isFollowUp(key));
      return {
        financialDetailsAnswers: { ...Object.fromEntries(entries), [questionKey]: answer },
        causes: causedBy === undefined ? state.causes : { ...state.causes, [questionKey]: causedBy },
      };
    }),
  clearAnswers: () => set(empty),
}));
