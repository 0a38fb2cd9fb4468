import type { PieSlice } from '@/core/schemas/pies';
import { createAccountStore } from '@/core/util/stores';
import type { EditedPiePlan } from '@/features/pies/PieInvestmentPlanEditor';

/** A slice whose target somebody sets. `expectedShare` is a fraction in whole ten-thousandths. */
export type EditedSlice = Pick<PieSlice, 'ticker' | 'expectedShare' | 'issues'> & { currentShare?: number };

/** With the return that its projection assumes, in percent. */
export type NewPiePlan = EditedPiePlan & { averageAnnualReturn: number };

export type InvestingPlanType = 'AUTOINVEST' | 'MANUAL';

/** The pie that is being made. */
type State = {
  customPie: { slices: readonly EditedSlice[] };
  socialPie?: { id: string; name: string; slices: readonly EditedSlice[]; lastUpdated?: number };
  institutionalPieGroup?: { id: number; selectedPieId: number };
  /** What it will hold, whichever way they were chosen. */
  slices?: readonly EditedSlice[];
  name?: string;
  icon?: string;
  investingPlanType?: InvestingPlanType;
  autoInvestmentPlan?: NewPiePlan;
};

const useCreatePieStore = createAccountStore<State>(() => ({ customPie: { slices: [] } }));

export const getCreatePieValue = <Key extends keyof State>(key: Key): State[Key] => useCreatePieStore.getState()[key];
export const useCreatePieSelector = <Key extends keyof State>(key: Key): State[Key] => useCreatePieStore((state) => state[key]);

const createSetter =
  <Key extends keyof State>(key: Key) =>
  (value: State[Key]): void =>
    useCreatePieStore.setState({ [key]: value });

export const CreatePieActions = {
  setCustomPieSlices: (slices: readonly EditedSlice[]): void => useCreatePieStore.setState({ customPie: { slices } }),
  /** None of those that were looked at will be copied. */
  forgetCopiedPie: (): void => useCreatePieStore.setState({ socialPie: undefined, institutionalPieGroup: undefined }),
  setSocialPie: createSetter('socialPie'),
  setSocialPieSlices: (slices: readonly EditedSlice[]): void =>
    useCreatePieStore.setState(({ socialPie }) => ({ socialPie: socialPie && { ...socialPie, slices } })),
  /** Instead of a community's pie that was pressed before, and couldn't be opened. */
  setInstitutionalPieGroup: (institutionalPieGroup: State['institutionalPieGroup']): void =>
    useCreatePieStore.setState({ institutionalPieGroup, socialPie: undefined }),
  setSelectedInstitutionalPieId: (selectedPieId: number): void =>
    useCreatePieStore.setState(({ institutionalPieGroup: group }) => ({ institutionalPieGroup: group && { ...group, selectedPieId } })),
  setSlices: createSetter('slices'),
  setName: createSetter('name'),
  setIcon: createSetter('icon'),
  setInvestingPlanType: createSetter('investingPlanType'),
  setAutoInvestmentPlan: createSetter('autoInvestmentPlan'),
  reset: (): void => useCreatePieStore.setState(useCreatePieStore.getInitialState(), true),
};
