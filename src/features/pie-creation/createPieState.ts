import type { PieId } from '@/core/schemas/pies';
import { createAccountStore } from '@/core/util/stores';
import type { EditedSlice } from './new-pie/createPieStore';

/** How far the making of a pie has come. A `mainScreen` means that one is under way. */
type State = {
  rootScreen?: string;
  /** The screen that it began with. */
  mainScreen?: string;
  currentScreen?: string;
  createdPieId?: PieId;
  /** What can't be changed in that pie. */
  createdTerms?: string;
  sourceUI: string;
  hasInitialLoggingCompleted: boolean;
  disableDepositingThroughTheFlow: boolean;
  shouldResetInstitutionalEndpointsData: boolean;
  pieType?: 'custom' | 'institutional' | 'social';
  initialSavedSlices?: readonly EditedSlice[];
  disabledAmplitudeEvents: boolean;
};

const useCreatePieState = createAccountStore<State>(() => ({
  sourceUI: 'unknown',
  hasInitialLoggingCompleted: false,
  disableDepositingThroughTheFlow: false,
  shouldResetInstitutionalEndpointsData: false,
  disabledAmplitudeEvents: false,
}));

export const getCreatePieStateManagerValue = <Key extends keyof State>(key: Key): State[Key] => useCreatePieState.getState()[key];
export const useCreatePieStateManagerSelector = <Key extends keyof State>(key: Key): State[Key] => useCreatePieState((state) => state[key]);

let flows = Date.now();
/** Differs from one making of a pie to the next, also from those before a restart. */
export const getCreatePieFlowNumber = (): number => flows;

const createSetter =
  <Key extends keyof State>(key: Key) =>
  (value: State[Key]): void =>
    useCreatePieState.setState({ [key]: value });

export const CreatePieStateManagerActions = {
  setRootScreen: createSetter('rootScreen'),
  setMainScreen: createSetter('mainScreen'),
  setCurrentScreen: createSetter('currentScreen'),
  setCreatedPie: (createdPieId?: PieId, createdTerms?: string): void => useCreatePieState.setState({ createdPieId, createdTerms }),
  setSourceUI: createSetter('sourceUI'),
  completeInitialLogging: (): void => useCreatePieState.setState({ hasInitialLoggingCompleted: true }),
  setDisableDepositingThroughTheFlow: createSetter('disableDepositingThroughTheFlow'),
  setShouldResetInstitutionalEndpointsData: createSetter('shouldResetInstitutionalEndpointsData'),
  setPieType: createSetter('pieType'),
  setInitialSavedSlices: createSetter('initialSavedSlices'),
  setDisabledAmplitudeEvents: createSetter('disabledAmplitudeEvents'),
  reset(): void {
    flows += 1;
    useCreatePieState.setState(useCreatePieState.getInitialState(), true);
  },
};
